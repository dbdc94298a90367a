// The shop's configuration and the lucky wheel.
#pragma once

#include <optional>
#include <vector>

#include "online/messages/CommonMessages.h"

namespace game {

struct GlobalDataRequest : EmptyRequest {};
// Numbers as texts, and two promotions as JSON.
struct GlobalValues {
  // Each may be absent, which differs from an empty text. A number arrives as "30", not 30, so it
  // must be converted before use.
  std::optional<std::string> GID10000, GID10010, GID2, GID3, GID4, GID5, GID6, GID7, GID8, GID9, GID71,
      GID151, GID1001, GID1002, GID1011, GID1012, GID10001, GID10002;
  FIELDS(GlobalValues, GID10000, GID10010, GID2, GID3, GID4, GID5, GID6, GID7, GID8, GID9, GID71, GID151,
         GID1001, GID1002, GID1011, GID1012, GID10001, GID10002)
};
using GlobalDataResponse = Respond<GlobalValues>;

struct ShopItemConfigGetRequest : EmptyRequest {};
struct ShopItemConfig {
  std::string des;
  int id = 0;
  int price = 0;
  // With price 10 and price_add 5, the third purchase costs 10 + 2 * 5 = 20.
  int price_add = 0;  // for each earlier purchase
  int reward_num = 0;
  FIELDS(ShopItemConfig, des, id, price, price_add, reward_num)
};
using ShopItemConfigGetResponse = Respond<std::vector<ShopItemConfig>>;

struct ShopPackageConfigGetRequest : EmptyRequest {};
struct ShopPackageConfigGetResponse {
  struct Data {
    int daily_limit = 0;
    int id = 0;
    std::vector<ItemCount> item_list;
    std::string name;
    // From 1 to 7 without 4, type % 4 gives the period: 5 % 4 is 1, daily, and 7 % 4 is 3,
    // monthly.
    int type = 0;  // 0 common; 1 and 5 daily, 2 and 6 weekly, 3 and 7 monthly
    int price = 0;
    int reward_num = 0;
    std::string goods_id;
    FIELDS(Data, daily_limit, id, item_list, name, type, price, reward_num, goods_id)
  };
  int code = 0;
  std::vector<Data> data;
  // The spelling is the JSON key too, so a Respond, whose key is message, wouldn't read it.
  std::string messsage;
  FIELDS(ShopPackageConfigGetResponse, code, data, messsage)
};

struct ShopSalePackConfigDataRequest : EmptyRequest {};
// One entry in spite of the name; the list is the vector in SalePackConfig. The same holds for the
// next two types.
struct Daily_Pick_List {
  std::string des;
  int id = 0;
  int item = 0;
  int max = 0;
  int min = 0;
  int unit_price = 0;
  FIELDS(Daily_Pick_List, des, id, item, max, min, unit_price)
};
struct Diamond_List {
  std::string des;
  float discount = 0;
  int id = 0;
  // Three fixed pairs of item and number, as the keys are flat; code that walks them has to name
  // each pair.
  int item1 = 0, item1_num = 0, item2 = 0, item2_num = 0, item3 = 0, item3_num = 0;
  int total_price = 0;
  FIELDS(Diamond_List, des, discount, id, item1, item1_num, item2, item2_num, item3, item3_num, total_price)
};
// Differs from Diamond_List in its price: a text key in place of a number, so the two can't share
// one type.
struct Money_List {
  std::string des;
  float discount = 0;
  int id = 0;
  int item1 = 0, item1_num = 0, item2 = 0, item2_num = 0, item3 = 0, item3_num = 0;
  std::string total_price_key;
  FIELDS(Money_List, des, discount, id, item1, item1_num, item2, item2_num, item3, item3_num, total_price_key)
};
struct SalePackConfig {
  std::vector<Daily_Pick_List> daily_pick_list;
  std::vector<Diamond_List> diamond_list;
  std::vector<Money_List> money_list;
  FIELDS(SalePackConfig, daily_pick_list, diamond_list, money_list)
};
using ShopSalePackConfigDataResponse = Respond<SalePackConfig>;

struct TurnTableDataGetRequest : EmptyRequest {};
// The two weights are separate values; neither may be taken for the other.
struct wheelData {
  int display_weight = 0;
  std::vector<ItemCount> item_list;
  std::string name;
  int rand_weight = 0;
  FIELDS(wheelData, display_weight, item_list, name, rand_weight)
};
struct TurnTable {
  int price = 0;
  int version = 0;
  std::vector<wheelData> wheel_config_part_dto_list;
  FIELDS(TurnTable, price, version, wheel_config_part_dto_list)
};
using TurnTableDataGetResponse = Respond<TurnTable>;

}  // namespace game
