// Names for the career's items and shops.
// Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

// ConfEnums.h defines the same enumerations, so a source file can include only one of the two
// headers, and a new value needs the same name and number in both.
NAMED_ENUM(ConfItemTypeEnum, RESOUCE = 1, ABILITY = 2, GOODS = 3, GOLF_SHAFT = 4, SHAFT_CHIP = 5, EXP_BUFF = 6,
           BALL = 7);
// In a ConfShop price such as "1:2:20", type 1 is RESOUCE and id 2 is DIAMOND, so the player pays
// 20 diamonds.
NAMED_ENUM(ConfResourceEnum, MONEY = 1, DIAMOND = 2, ENERGY = 3, FANS = 4, STATUS = 5, EXP = 101, BS_POINT = 102,
           TALENT_POINT = 201);
NAMED_ENUM(ConfGoodsEnum, TOUR_TICKETS = 300001, XMAS_CANDY = 900001, XMAS_SOCK = 900002);
NAMED_ENUM(ConfGolfBallEnum, Normal = 7001, DurableTour = 7002, SpinMaster = 7003, WindResist = 7004, Sand = 7005,
           Easter = 8001, Xmas = 9001);
NAMED_ENUM(ConfGolfShaftEnum, Driver = 1, Long_Iron = 2, Short_Iron = 3, Wedge = 4, Putter = 5);
NAMED_ENUM(ConfTriggerShopTypeEnum, GolfShaftSale = 1, Growth = 2);
NAMED_ENUM(ConfTourBuyTicketEnum, ONCE = 1001, AD = 2001, MULTIPLE1 = 2002, MULTIPLE2 = 2003, MULTIPLE3 = 2004);
