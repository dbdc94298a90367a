// What a kind of card is made of: a class with what it does, a record with its numbers, and for each of its
// levels a row of CardInfo and a file in data/CardInfoConfig. TrapDamageCard is a small one.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "core/Subscriptions.h"
#include "engine/assets/Asset.h"

namespace game {

struct CardInfo;

class ACardConfigBase : public DataAsset {
 public:
  const CardInfo* BaseInfo = nullptr;

  // A field as text, for the card's description: "Duration", "BuffData.Damage". Empty when it has none.
  std::string GetProperty(std::string_view name) const;
  // In the player's language, with the numbers filled in.
  std::string Description() const;
};

// Of a card's rate, which is in percent.
constexpr float Share(auto percent) { return static_cast<float>(percent) / 100; }

// A card that the player holds.
class ICard {
 public:
  virtual ~ICard() = default;
  std::shared_ptr<const ACardConfigBase> Config;

  virtual void OnAdd() = 0;
  // In each fixed step while the rounds are running.
  virtual void Tick() = 0;
  // At the level's end, and before the card's next level is added.
  virtual void OnRemove() = 0;
};

template <class TConfig>
class ACardBase : public ICard {
 public:
  void OnAdd() final {
    config = dynamic_cast<const TConfig*>(Config.get());
    if (config) Init();
  }
  void Tick() final {
    if (config) OnTick();
  }
  void OnRemove() final {
    if (config) Clear();
    m_subscriptions.Clear();
  }

 protected:
  virtual void Init() = 0;
  virtual void Clear() {}
  virtual void OnTick() {}

  const TConfig* config = nullptr;
  Subscriptions m_subscriptions;  // end when it is removed
};

// The kinds, by the names that CardInfo has for their classes.
namespace CardKinds {
using Maker = std::unique_ptr<ICard> (*)();
bool Register(std::string processor, Maker make);
// None for an unknown name.
std::unique_ptr<ICard> GetCardInstance(const std::string& processor);
}  // namespace CardKinds

// Stands in the kind's .cpp file.
#define REGISTER_CARD(Card, Config) \
  REGISTER_ASSET(Config)            \
  AT_START(CardKinds::Register(#Card, []() -> std::unique_ptr<ICard> { return std::make_unique<Card>(); }));

}  // namespace game
