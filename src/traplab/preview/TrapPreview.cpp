/*
 * Loads a trap's model asynchronously and films it with a camera whose target is the texture of
 * the picture. Init and Clear both remove the current model, and each removal raises m_loadNumber,
 * by which a load that finishes too late is recognised. Derived classes call Load after the base's
 * Init and finish the model in OnLoaded.
 */
#include "traplab/preview/TrapPreview.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/assets/AssetsManager.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/picture/Camera.h"
#include "engine/picture/RenderTarget.h"
#include "traps/TrapinfoConfigBase.h"

namespace game {

namespace {

// Empty for a soldier whose unit isn't known.
std::string ModelAddressOf(const TrapinfoConfigBase& trap) {
  // A soldier's model comes from its unit's row, other traps name theirs in their own data.
  const auto* soldier = dynamic_cast<const ATrapInfo_EnemyTrap*>(&trap);
  if (!soldier) return trap.BaseInfo.Res;
  const EnemyInfo* unit = CfgManager::GetTable<EnemyInfoTable>().GetRecord(soldier->EnemyID);
  return unit ? unit->Res : "";
}

}  // namespace

// The camera draws as many pixels as the picture has on the screen.
void TrapPreview::Init() {
  RemoveModel();
  const Canvas* canvas = m_picture->GetCanvas();
  // A picture of 300 by 200 on a canvas scaled by 1.5 gets a target of 450 by 300. Each side is at
  // least 1, even if the picture has no size yet.
  const Vec2 pixels = m_picture->GetRect().Size() * (canvas ? canvas->Scale() : 1);
  m_camera->target =
      std::make_shared<RenderTarget>(std::max(1, RoundToInt(pixels.x)), std::max(1, RoundToInt(pixels.y)));
  m_camera->SetEnabled(true);
  m_picture->SetTexture(m_camera->target);
}

void TrapPreview::Clear() {
  RemoveModel();
  m_camera->SetEnabled(false);
  m_camera->target = nullptr;
  m_picture->SetTexture(nullptr);
}

void TrapPreview::RemoveModel() {
  // Raised even when there is no model, because one may still be loading and must not appear
  // afterwards.
  ++m_loadNumber;
  if (!m_model) return;
  m_model->SetActive(false);
  AssetsManager::Instance().DestroyGameobject(std::exchange(m_model, nullptr));
}

void TrapPreview::Load(Transform& mount) {
  const std::string address = ModelAddressOf(*UIParameters().trap);
  if (address.empty()) return;
  AssetsManager::Instance().InstantiateAsync(
      address, [self = Ref(this), place = Ref(&mount), number = m_loadNumber](SceneObject* model) {
        if (!model) return;
        // A load begun under number 3 is out of date once RemoveModel has made it 4. Its model
        // belongs to nobody then, so it is destroyed here.
        if (!self || self->m_loadNumber != number) {
          model->SetActive(false);
          return AssetsManager::Instance().DestroyGameobject(model);
        }
        self->m_model = model;
        model->GetTransform().SetParent(place, false);
        self->OnLoaded(*model);
      });
}

TrapPreview::Pose TrapPreview::PoseOf(const std::vector<float>& values) {
  // The order is x, y, z, turn, scale: 0, 1, 0, 90, 2 stands at height 1, turned by 90 degrees at
  // double size. A row with fewer than five values gives the default pose as a whole.
  return values.size() < 5 ? Pose{} : Pose{{values[0], values[1], values[2]}, values[3], values[4]};
}

}  // namespace game
