/*
 * Registers what two day duty pages open with: an id for the details, and a whole row in state 5,
 * still to be done, for the confirmation.
 */
import { openWith } from '../examples.ts'

openWith({
  'pages/administration/detailAdmin': { id: 904 },
  'pages/administration/confirmAdmin': {
    showInfo: {
      id: 901,
      duty_name: '收费大厅卫生',
      duty_place: '一期物业中心一楼',
      duty_cont: '擦柜台、拖地、清理饮水机，补充便民雨伞。',
      duty_type: 2,
      duty_bag_time: '2024-05-06',
      go_time: '08:00',
      down_time: '18:00',
      duty_state: 5,
      user_name: '王建军',
    },
  },
})
