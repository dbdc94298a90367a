/*
 * Fills a card's description with numbers from its record, and keeps the registry from which cards
 * are made by name.
 */
#include "level/cards/ACardBase.h"

#include "config/EffectTables.h"
#include "ui/binding/I18NVM.h"

namespace game {

namespace {
// Registration runs at program start from other .cpp files, so the map is created on first use,
// whichever comes first.
std::map<std::string, CardKinds::Maker>& CardMakers() {
  static std::map<std::string, CardKinds::Maker> makers;
  return makers;
}
}  // namespace

std::string ACardConfigBase::GetProperty(std::string_view name) const {
  if (const int* whole = FindField<int>(name)) return ToText(*whole);
  const float* number = FindField<float>(name);
  return number ? ToText(*number) : "";
}

std::string ACardConfigBase::Description() const {
  const auto base = I18NVM::GetPlainText(BaseInfo->DescriptionKey);
  std::vector<std::string> values;
  // An unknown field still adds an empty text, so the values after it keep their positions.
  for (const std::string& name : BaseInfo->DescriptionParam) values.push_back(GetProperty(name));
  return values.empty() ? base->GetText() : FormatTexts(base->GetText(), values);
}

bool CardKinds::Register(std::string processor, Maker make) {
  // A name already taken keeps its first maker, and the result is false.
  return CardMakers().emplace(std::move(processor), make).second;
}

std::unique_ptr<ICard> CardKinds::GetCardInstance(const std::string& processor) {
  const auto found = CardMakers().find(processor);
  return found == CardMakers().end() ? nullptr : found->second();
}

}  // namespace game
