/*
 * Looks up products in a built-in asset and hands them out after a question to the player.
 * PriceOf, PriceText and Buy go through ProductOf, so they agree on names and prices.
 */
#include "shop/Store.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/MessageBox.h"

namespace game {

namespace {

struct StoreProduct {
  std::string name;  // a key of the texts
  float price = 0;
  FIELDS(StoreProduct, name, price)
};

class StoreProducts : public DataAsset {
 public:
  std::map<std::string, StoreProduct> products;
  FIELDS(StoreProducts, products)
};
REGISTER_ASSET(StoreProducts)

StoreProduct ProductOf(const std::string& key) {
  const auto list = Assets::LoadBuiltIn<StoreProducts>("Config/Store");
  // A missing asset or an unlisted key gives an empty product, whose price of 0 PriceText shows as
  // free.
  return list && list->products.contains(key) ? list->products.at(key) : StoreProduct();
}

}  // namespace

float Store::PriceOf(const std::string& key) { return ProductOf(key).price; }

std::string Store::PriceText(const std::string& key) {
  const float price = PriceOf(key);
  return price > 0 ? FormatPrice(price) : I18NVM::TextOf("Menu_Free");
}

std::string Store::FormatPrice(float price) {
  return I18NVM::TextOf("ShopPanel_Price", Format("{0:0.00}", price));
}

void Store::Buy(const std::string& key, const Delegate<void()>& grant) {
  // Holds its own copies of the key and the grant, because the player may confirm long after Buy
  // has returned.
  const auto handOut = [key, grant] {
    Log::Info("[Store] {0} is handed out without payment", key);
    grant();
  };
  UIManager::OpenView<MessageBox>({.TitleKey = ProductOf(key).name,
                                   .Content = I18NVM::TextOf("Store_Question", PriceText(key)),
                                   .ConfirmButtonKey = "Shop_Take",
                                   .OnConfirm = handOut});
}

}  // namespace game
