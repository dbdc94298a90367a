// What a kind of card is made of: a class with what it does, a record with its numbers, and for each of its
// levels a row of CardInfo and a file in data/CardInfoConfig. TrapDamageCard is a small one.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/assets/Asset.h"

namespace game {

struct CardInfo;

class ACardConfigBase : public DataAsset {
 public:
  const CardInfo* BaseInfo = nullptr;

  virtual std::shared_ptr<ACardConfigBase> Clone() const = 0;
  // A field as text, for the card's description: "Duration", "BuffData.Damage". Empty when it has none.
  virtual std::string GetProperty(std::string_view name) const = 0;
  // In the player's language, with the numbers filled in.
  std::string Description() const;

 protected:
  static std::string FieldText(const void* record, const TypeInfo& type, std::string_view path);
};

template <class T>
class TCardConfig : public ACardConfigBase {
 public:
  std::shared_ptr<ACardConfigBase> Clone() const override {
    return std::make_shared<T>(static_cast<const T&>(*this));
  }
  std::string GetProperty(std::string_view name) const override {
    return FieldText(static_cast<const T*>(this), TypeOf<T>(), name);
  }
};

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
  using Record = TConfig;

  void OnAdd() final {
    config = dynamic_cast<const TConfig*>(Config.get());
    if (config) Init();
  }
  void Tick() final {
    if (config) OnTick();
  }
  void OnRemove() final {
    if (config) Clear();
  }

 protected:
  virtual void Init() = 0;
  virtual void Clear() = 0;
  virtual void OnTick() {}

  const TConfig* config = nullptr;
};

// The kinds, by the names that CardInfo has for their classes.
namespace CardKinds {
void Register(std::string processor, std::unique_ptr<ICard> (*makeCard)(), std::string config,
              std::shared_ptr<ACardConfigBase> (*makeConfig)());
// None for an unknown name.
std::unique_ptr<ICard> MakeCard(const std::string& processor);
std::shared_ptr<ACardConfigBase> MakeConfig(const std::string& config);
}  // namespace CardKinds

// Stands in the kind's .cpp file.
#define REGISTER_CARD(Card, Config)                                                        \
  REGISTER_ASSET(Config)                                                                   \
  AT_START(CardKinds::Register(                                                            \
      #Card, []() -> std::unique_ptr<ICard> { return std::make_unique<Card>(); }, #Config, \
      []() -> std::shared_ptr<ACardConfigBase> { return std::make_shared<Config>(); }));

}  // namespace game
