import { expect, test, vi } from 'vitest'
import { getWeekday, parseDate, tiemFilter, timeDiff } from './dates'
import { calcTiandituDistance } from './maps/distance'
import { sumOf } from './money'
import { picturesIn } from './photos/addresses'
import { openSmsCompose } from './sms'
import { hideIt, maskAnyNumber, maskByLength, maskPhone, phrase, splicing } from './texts'
import { debounce, inOrder, throttle } from './timing'

const { showToast, writeSms, copyText } = vi.hoisted(() => ({
  showToast: vi.fn(),
  writeSms: vi.fn(),
  copyText: vi.fn(async () => {}),
}))
vi.mock('vant', () => ({ showToast }))
vi.mock('../platform/links', () => ({ writeSms }))
vi.mock('../platform/clipboard', () => ({ copyText }))

vi.stubEnv('TZ', 'Asia/Shanghai')
vi.useFakeTimers({ now: new Date('2024-05-06T12:00:00+08:00') })

test.each<[result: unknown, expected: unknown]>([
  [parseDate('2024-05-06T08:00:00.0').toISOString(), '2024-05-06T00:00:00.000Z'],
  [getWeekday('2024-05-05'), '周日'],
  [getWeekday('2024-05-06 23:59:59'), '周一'],
  [getWeekday('待定'), '待定'],
  [getWeekday(null), ''],

  [timeDiff('2024-05-06 11:59:01'), '刚刚'],
  [timeDiff('2024-05-06 11:58:59'), '1分钟前'],
  [timeDiff('2024-05-05 13:00:00'), '23小时前'],
  [timeDiff('2024年5月5日 12:00:00'), '1天前'],
  [timeDiff('2024-04-07 12:00:00'), '29天前'],
  [timeDiff('2024-04-05 12:00:00'), '1个月前'],
  [timeDiff('2023-04-02 12:00:00'), '1年前'],
  [timeDiff('2024-05-07 12:00:00'), '刚刚'],
  [timeDiff('昨天'), '昨天'],
  [timeDiff(null), ''],

  [tiemFilter(3725), '01小时 02分钟 05秒'],
  [tiemFilter('360000'), '100小时 00分钟 00秒'],
  [tiemFilter(null), '00小时 00分钟 00秒'],
  [tiemFilter(-5), '00小时 00分钟 00秒'],

  [hideIt(3, 4, '13800138001'), '138***8001'],
  [hideIt(4, 4, '6222021234567890123'), '6222***0123'],
  [hideIt(3, 4, '12345'), '12345'],
  [hideIt(3, 4, null), ''],
  [maskPhone(null), ''],
  [maskPhone('13800138001'), '138****8001'],
  [maskAnyNumber('13800138001'), '138****8001'],
  [maskAnyNumber('04711234567890'), '047****4567890'],
  [maskAnyNumber(null), ''],
  [maskByLength('13800138001'), '138****8001'],
  [maskByLength('047112345678'), '047****45678'],
  [maskByLength('12345678'), '123**678'],
  [maskByLength('1234'), '1*34'],
  [maskByLength(null), ''],

  [splicing(false, ['A', '', 'B', undefined, 'C']), 'A-B-C'],
  [splicing(true, ['A', 'B', 'A'], '/'), 'A/B'],
  [splicing(true, []), ''],
  [phrase`${null}的${'事假'}申请${undefined}${0}`, '的事假申请0'],

  [sumOf([1.005]), 1.01],
  [sumOf([0.1, '0.2', null, undefined, '无']), 0.3],
  [sumOf([1.004, 1.004]), 2.01],
  [sumOf([-1.005, 10]), 9],

  [Math.round(calcTiandituDistance(40.8254, 111.6681, 40.8254, 111.6681)[0]), 0],
  [Math.round(calcTiandituDistance(40.8254, 111.6681, 40.8264, 111.6681)[0]), 111],
  [Math.round(calcTiandituDistance(40.8254, 111.6681, 40.8254, 111.6691)[0]), 84],
])('%j is %j', (result, expected) => expect(result).toBe(expected))

test.each<[unknown, string[]]>([
  ['https://x.cn/a.png,https://x.cn/b.png', ['https://x.cn/a.png', 'https://x.cn/b.png']],
  ['/a@2x.png?resize,w_100@/b.png;', ['/a@2x.png?resize,w_100', '/b.png']],
  ['["/a.png","/b.png"]', ['/a.png', '/b.png']],
  ['"/a.png,/b.png"', ['/a.png', '/b.png']],
  [
    [{ url: '/a.png' }, '/b.png', null],
    ['/a.png', '/b.png'],
  ],
  ['[broken', []],
  ['null', []],
  ['""', []],
  [null, []],
])('the pictures in %j are %j', (value, pictures) => expect(picturesIn(value)).toEqual(pictures))

test('a debounced action waits for a pause, a throttled one runs at once and then rests', () => {
  const action = vi.fn()
  const [later, first] = [debounce(action, 500), throttle(action, 2000)]
  later('a')
  vi.advanceTimersByTime(400)
  later('b')
  vi.advanceTimersByTime(500)
  first('c')
  first('d')
  vi.advanceTimersByTime(2000)
  first('e')
  expect(action.mock.calls).toEqual([['b'], ['c'], ['e']])
})

test('an answer that a later one has overtaken is left out', async () => {
  const answers: ((count: number) => void)[] = []
  const count = inOrder(() => new Promise<number>((answer) => answers.push(answer)))
  const counts = [count(), count(), count()]
  for (const index of [1, 0, 2]) answers[index]!(index)
  expect(await Promise.all(counts)).toEqual([undefined, 1, 2])
})

test('a text message goes to mobile numbers only, and not twice at one tap', () => {
  expect(openSmsCompose('12345', '请缴费')).toBe(false)
  expect(showToast).toHaveBeenLastCalledWith('手机号异常，无法发送短信')

  const numbers = ['0471-1234567', '138 0013-8001', null, '+8613900139002']
  expect(openSmsCompose(numbers, '请缴费')).toBe(true)
  expect(openSmsCompose(numbers, '请缴费')).toBe(false)
  vi.advanceTimersByTime(2000)
  expect(openSmsCompose(numbers, '请缴费', { multi: true, copy: false })).toBe(true)
  expect(writeSms.mock.calls).toEqual([
    ['13800138001', '请缴费'],
    ['13800138001;+8613900139002', '请缴费'],
  ])
  expect(copyText).toHaveBeenCalledExactlyOnceWith('请缴费')
})
