/*
 * Puts a model into the editor for each item record of a cell and keeps its turn and mirroring in
 * step with the record. The factory picks the class that fits the record, OnCreate copies the
 * model onto the cell and stores it in the record, and OnUpdate applies the record's values to it.
 */
#include "editor/terrain/EditorItems.h"

#include "config/CfgManager.h"
#include "core/assets/AssetsManager.h"
#include "editor/TerrainEditManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Collider.h"
#include "traps/TrapBase.h"

namespace game {

namespace {

template <class TData>
class AAdditionalItemBase : public IAdditionalItem {
 protected:
  // The cast is unchecked; it holds because the factory pairs each class with its record type.
  const TData& Record() const { return static_cast<const TData&>(*Data); }
};

class SceneTrapEditorItem : public AAdditionalItemBase<SceneTrapItemData> {
  const TrapInfo* Row() const { return CfgManager::GetTable<TrapInfoTable>().GetRecord(Record().TrapID); }
  std::string Model() const override { return Row() ? Row()->Res : ""; }
  std::string MissingModelText() const override { return Format("陷阱加载失败  ID：{0}", Record().TrapID); }
  float Height() const override {
    // A bit test, so Replace counts even when Type has other bits set.
    return static_cast<int>(Row()->Type) & static_cast<int>(TrapType::Replace) ? 1.5f : 0.5f;
  }
  bool IsMirrored() const override { return Record().IsMirrorRotate; }
};

class SceneTerminalEditorItem : public AAdditionalItemBase<TerminalItemData> {
  std::string Model() const override { return Format("EndItem_{0}", Record().Type); }
  std::string MissingModelText() const override { return Format("加载失败--终点类型：{0}", Record().Type); }
};

class SceneSpawnEditorItem : public AAdditionalItemBase<SpawnItemData> {
  std::string Model() const override { return "Spawn"; }
  std::string MissingModelText() const override { return Format("加载失败--出生点类型：{0}", Record().Type); }
};

}  // namespace

void IAdditionalItem::OnCreate(Int2 index) {
  const auto source =
      Assets::Exists(Model()) ? AssetsManager::Instance().GetAsset<ObjectTemplate>(Model()) : nullptr;
  if (!source) return Log::Error("{0}", MissingModelText());
  auto& editor = TerrainEditManager::Instance();
  SceneObject& object = source->Copy(editor.Tiles[index]->TilePosition + Vec3::Up() * Height(), Quat());
  // It is only to be looked at, also while the sandbox runs.
  for (TrapBase* trap : object.GetAllInChildren<TrapBase>(true)) trap->SetEnabled(false);
  for (Collider* collider : object.GetAllInChildren<Collider>(true)) collider->SetEnabled(false);
  editor.AddSceneObject(object);
  Data->editorObject = &object;
  // Needs editorObject, which is set just above; without it OnUpdate returns at once.
  OnUpdate();
}

void IAdditionalItem::OnUpdate() const {
  if (!Data->editorObject) return;
  Transform& shown = Data->editorObject->GetTransform();
  const Vec3 scale = shown.LocalScale();
  // Flips only when the sign disagrees with the record, so repeated updates don't undo each other:
  // a mirrored item at x = -1 stays at -1.
  if ((scale.x < 0) != IsMirrored()) shown.SetLocalScale({-scale.x, scale.y, scale.z});
  // An angle of 3 becomes 270 degrees.
  shown.SetLocalEulerAngles({0, 90.0f * static_cast<float>(AngleOfItem(*Data)), 0});
}

// The record must have an "Angle" parameter that holds an int; the result of Find is used
// unchecked.
int AngleOfItem(const AdditionalItemDataBase& data) { return std::get<int>(*data.GetParams().Find("Angle")); }

std::shared_ptr<IAdditionalItem> AdditionalEditorItemFactory::GetInstance(
    std::shared_ptr<AdditionalItemDataBase> data) {
  std::shared_ptr<IAdditionalItem> item;
  if (dynamic_cast<SceneTrapItemData*>(data.get()))
    item = std::make_shared<SceneTrapEditorItem>();
  else if (dynamic_cast<TerminalItemData*>(data.get()))
    item = std::make_shared<SceneTerminalEditorItem>();
  else
    item = std::make_shared<SceneSpawnEditorItem>();
  // Moved only now, as the casts above still read data.
  item->Data = std::move(data);
  return item;
}

}  // namespace game
