// A cloud of fire or poison. Winds carry it along; it ends with its time, at a wall, between two winds that
// blow against each other, or when it explodes.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/ChemistryTypes.h"
#include "engine/scene/SceneObject.h"
#include "fx/sound/LastingSound.h"

namespace game {

class ElementContainer;
class MaterialContainer;
class Wind;
struct IElementBuffData;

class ElementCloud : public Component {
 public:
  // One from the trap manager's pool of that template.
  static void Launch(const std::string& key, Vec3 place, std::shared_ptr<const IElementBuffData> data,
                     Vec3 velocity, float size, float duration);

  void SetElementData(std::shared_ptr<const IElementBuffData> data);
  void Init(Vec3 velocity, float size, float duration, Delegate<void(ElementCloud&)> recycleCb);
  // It shrinks away, and is then handed back.
  void Clear();

  void OnCreate() override;
  void OnFrame() override;
  void OnContactStay(Collider& own, Collider& other) override;
  void OnDestroy() override { End(); }

 private:
  // False when it had ended already.
  bool End();
  void OnWind(TriggerState triggerState, Wind& wind);
  void onTurnDirection(Vec3 newDir, Vec3 newPosition);
  void onReverseDirection();
  void onElementDestory();
  void Face(Vec3 direction);

  Ref<ElementContainer> m_elementContainer;
  Ref<MaterialContainer> m_materialContainer;  // winds move it by this
  Delegate<void(ElementCloud&)> m_recycleCallback;
  Vec3 m_velocity;
  float m_timer = 0;
  float m_duration = 0;
  std::optional<float> m_reverseTimeStamp;
  LastingSound m_hiss;
  bool m_isActive = false;
  bool m_isRotating = false;
};

}  // namespace game
