#include "shop/Store.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "ui/binding/I18NVM.h"

namespace game {

namespace {

class StorePrices : public DataAsset {
 public:
  std::map<std::string, float> prices;
  FIELDS(StorePrices, prices)
};
REGISTER_ASSET(StorePrices)

}  // namespace

float Store::PriceOf(const std::string& key) {
  const auto list = Assets::LoadBuiltIn<StorePrices>("Config/Store");
  return list && list->prices.contains(key) ? list->prices.at(key) : 0;
}

std::string Store::PriceText(const std::string& key) {
  const float price = PriceOf(key);
  return price > 0 ? FormatPrice(price) : I18NVM::TextOf("Menu_Free");
}

std::string Store::FormatPrice(float price) {
  return I18NVM::TextOf("ShopPanel_Price", Format("{0:0.00}", price));
}

void Store::Buy(const std::string& key, const Delegate<void()>& grant) {
  Log::Info("[Store] {0} is handed out without payment", key);
  grant();
}

}  // namespace game
