#import "JPUSHService.h"
