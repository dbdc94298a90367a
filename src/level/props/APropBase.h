// What props do in a level. An item's row of ROIItemConfig names the class.
#pragma once

#include <any>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"
#include "engine/scene/Transform.h"

namespace game {

struct ROIItemConfig;

class APropBase : public std::enable_shared_from_this<APropBase> {
 public:
  virtual ~APropBase() = default;

  bool IsCompleted = false;
  const ROIItemConfig* Config = nullptr;

  virtual void Use() = 0;
  // Another of the same class, without a row.
  virtual std::shared_ptr<APropBase> Clone() const = 0;
};

// A view that shows a prop at work, and uses it at the right moment.
class IPropEffect {
 public:
  virtual void Play() = 0;
  virtual void Stop() = 0;
  // The callback is for when it is done.
  virtual void Set(std::shared_ptr<APropBase> processor, Delegate<void()> callback) = 0;

 protected:
  ~IPropEffect() = default;
};

// For their views.
struct CoinPropParams {
  Vec3 Target;  // the counter
};

struct PlacingPropParams {
  std::function<std::optional<Vec3>(int index)> PlaceAction;  // gives where, unless it has failed
  int PlaceCount = 0;
};

// A prop that is chosen before the level and played at its start.
class IPropPlayable : public APropBase {
 public:
  Ref<Transform> Root;  // where its view opens

  virtual IPropEffect* GetEffect() = 0;
  void OnCompleted(Delegate<void()> callback) { m_callback = std::move(callback); }

 protected:
  IPropEffect* OpenEffect(std::string_view viewName, std::any parameters = {});

 private:
  Delegate<void()> m_callback;
};

}  // namespace game
