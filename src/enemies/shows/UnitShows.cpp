// The cut-scenes of thieves and bosses.
#include "core/TransformExt.h"
#include "core/assets/AssetsManager.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/timeline/ControlClip.h"
#include "engine/timeline/Director.h"
#include "story/timelines/MaterialClips.h"
#include "story/timelines/TimelineManager.h"

namespace game {

namespace {

// An index past the end gives null just as an empty entry does, so callers need a single check
// after their cast.
Object* ArgumentAt(const TimelineArgs& data, size_t index) {
  return index < data.size() ? data[index].Get() : nullptr;
}

// Lets the material clips of a track dress this renderer. Without one they keep their own.
void PointMaterialClips(Director& director, const std::string& trackName, Renderer* renderer) {
  for (const auto& track : director.timeline->tracks) {
    // The search doesn't stop at the first match, so several tracks of the same name are all
    // served.
    if (!renderer || !track || track->name != trackName) continue;
    for (const auto& clip : track->clips)
      if (const auto* dress = dynamic_cast<ModifyMaterialAsset*>(clip.get()))
        director.SetReference(dress->renderer, renderer);
  }
}

// The entrance or the death of a unit, which is the only argument.
class UnitShow : public ATimeline {
 public:
  // Checks the argument once for the whole family: Bind can rely on an enemy, and a missing or
  // foreign object throws before anything is bound.
  void Set(Director& director, const TimelineArgs& data) final {
    auto* enemy = dynamic_cast<EnemyController*>(ArgumentAt(data, 0));
    if (!enemy) throw std::invalid_argument("it needs an enemy");
    Bind(director, *enemy);
  }

 protected:
  virtual void Bind(Director& director, EnemyController& enemy) = 0;

  static Animator* Model(EnemyController& enemy) { return enemy.animator().animator; }
  // Adds an animator if the unit has none, so a track for the root finds something to drive.
  static Animator* Root(EnemyController& enemy) { return &GetOrAddComponent<Animator>(enemy.Owner()); }
  // The path starts at the unit. If it leads nowhere, or to a part without a renderer, the clips
  // are left as they are.
  static void Dress(Director& director, const std::string& trackName, EnemyController& enemy,
                    std::string_view path) {
    const Transform* part = enemy.GetTransform().Find(path);
    PointMaterialClips(director, trackName, part ? part->GetComponent<Renderer>() : nullptr);
  }
  // Names the unit as parent for the control clips that have a prototype, so that their effects go
  // where it goes. Clips without a prototype are passed over.
  static void PutEffectsBelow(Director& director, EnemyController& enemy) {
    for (const auto& track : director.timeline->tracks) {
      if (!track) continue;
      for (const auto& clip : track->clips)
        if (const auto* effect = dynamic_cast<ControlClip*>(clip.get()); effect && effect->prototype)
          director.SetReference(effect->parent, &enemy.Owner());
    }
  }
};

class NormalEnemyShow : public UnitShow {
  void Bind(Director& director, EnemyController& enemy) override {
    director.Bind("EnemyAnimation", Model(enemy));
    director.Bind("EnemyRoot", Root(enemy));
    director.Bind("EnemyMaterialModify", &enemy);
    enemy.animator().Play("Empty", true, false);
    PutEffectsBelow(director, enemy);
  }
};

// Leaves the figure's animator alone; the root and the effects are what this timeline gets.
class Elite01Show : public UnitShow {
  void Bind(Director& director, EnemyController& enemy) override {
    director.Bind("EnemyRoot", Root(enemy));
    PutEffectsBelow(director, enemy);
  }
};

// Two tracks drive the same figure. The root gets no track here, and effects aren't put below the
// unit.
class Elite02Show : public UnitShow {
  void Bind(Director& director, EnemyController& enemy) override {
    director.Bind("Model", Model(enemy));
    director.Bind("Model1", Model(enemy));
  }
};

// The figure stands still until the unit's entrance sets it going again.
class Elite11Show : public UnitShow {
  void Bind(Director& director, EnemyController& enemy) override {
    director.Bind("EnemyRoot", Root(enemy));
    if (Animator* model = Model(enemy)) model->SetEnabled(false);
    // These paths must match the child names of the model. After a rename Find gives nothing, and
    // the part keeps its look without an error.
    Dress(director, "ModifyMaterial1", enemy, "Elite11/polySurface1");
    Dress(director, "ModifyMaterial2", enemy, "Elite11/Elite11/CombinedSkinMeshRenderer");
    PutEffectsBelow(director, enemy);
  }
};

class Elite13Show : public UnitShow {
  void Bind(Director& director, EnemyController& enemy) override {
    // The track names are crossed compared with the other shows: "EnemyRoot" takes the figure and
    // "Enemy" the root.
    director.Bind("EnemyRoot", Model(enemy));
    director.Bind("Enemy", Root(enemy));
    Dress(director, "ModifyMaterial1", enemy, "Elite13/model__role_elite_06_state33");
    Dress(director, "ModifyMaterial2", enemy, "Elite13/Elite13Body/CombinedSkinMeshRenderer");
    PutEffectsBelow(director, enemy);
  }
};

// A boss presents itself as its level begins. Arguments: the animators of its figure and of its root.
class BossEnterSceneShow : public ATimeline {
  void Set(Director& director, const TimelineArgs& data) override {
    // No arguments at all is accepted and binds nothing, whereas a figure without its root throws
    // below.
    if (data.empty()) return;
    auto* root = dynamic_cast<Animator*>(ArgumentAt(data, 1));
    if (!root) throw std::invalid_argument("it needs the animator of a boss's root");
    int number = 0;
    // Parts are numbered from 1 in the order in which they are found: three shapes take
    // "BossMaterialModify1" to "BossMaterialModify3". Another order of the parts would therefore
    // swap their materials, and a number without a track has no effect.
    for (Renderer* part : root->Owner().GetAllInChildren<ShapeRenderer>())
      PointMaterialClips(director, "BossMaterialModify" + std::to_string(++number), part);
    // Comes before the boss's own bindings, so the registry can't replace them.
    TimelineManager::Instance().SetBindingFromRegistry(director);
    director.Bind("Animation", data[0]);
    director.Bind("Position", root);
    // The controller is looked up on the object of the root's animator, so the two have to sit
    // together.
    director.Bind("Enemy", root->GetComponent<EnemyController>());
  }
};

// A boss joins the fight, while the game is paused. The same arguments.
class TreemanShow : public ATimeline {
  // On scaled time the timeline would stand still during the pause.
  Clock UpdateMode() const override { return Clock::UnscaledGameTime; }
  void Set(Director& director, const TimelineArgs& data) override {
    if (data.empty()) return;
    TimelineManager::Instance().SetBindingFromRegistry(director);
    director.Bind("Animation", data[0]);
    // Unlike in the entrance, a missing root doesn't throw here; null is bound.
    director.Bind("Position", ArgumentAt(data, 1));
  }
};

// A beaten boss leaves, on a stage of its own if it has one. Arguments: the animators of its root and of its
// figure, and the main camera's CameraDriver.
class BossDeadTimeline : public ATimeline {
  // Runs asynchronously, so the arguments are taken by value: they must outlast the caller's own
  // while the stage loads.
  Task<> SetStageProperty(TimelineArgs data) override {
    const Ref<Animator> root = dynamic_cast<Animator*>(ArgumentAt(data, 0));
    if (!root) throw std::invalid_argument("it needs the animator of a boss's root");
    // The name of the boss's object picks the stage: "Boss01" would load
    // "StageProperty/Boss01DeathRoot.prefab". Renaming the object loses its stage.
    const std::string address = "StageProperty/" + root->Owner().Name() + "DeathRoot.prefab";
    const auto stage = co_await AssetsManager::Instance().GetAssetFromCacheAsync<ObjectTemplate>(address);
    const SceneObject* enemies = EnemyGenerator::Instance().enemyRoot();
    // The root is checked a second time because the boss may have gone during the wait. If no
    // stage was found, the boss stays under its old parent and m_stageRoot stays empty.
    if (!stage || !enemies || !root) co_return;
    Transform& boss = root->GetTransform();
    // The copy is made where the boss stands, and then becomes its parent. Done the other way
    // round there would be no stage to hang it on; from here on, what moves the stage moves the
    // boss.
    m_stageRoot = &stage->Copy(boss.Position(), boss.Rotation(), &enemies->GetTransform());
    boss.SetParent(&m_stageRoot->GetTransform());
  }
  void Set(Director& director, const TimelineArgs& data) override {
    // The order is the reverse of the two shows above: root first, figure second. Swapped
    // arguments would send the movement to the figure.
    director.Bind("Position", ArgumentAt(data, 0));
    director.Bind("Animation", ArgumentAt(data, 1));
    director.Bind("Camera", ArgumentAt(data, 2));
    // The camera's driver serves two tracks, so argument 2 is bound twice.
    director.Bind("Component Active Track", ArgumentAt(data, 2));
  }
  void OnCompleted() override {
    // The boss hangs below the stage, so this hides both. Without a stage of its own, nothing is
    // switched off here.
    if (m_stageRoot) m_stageRoot->SetActive(false);
  }

  Ref<SceneObject> m_stageRoot;
};

// Ties timeline names to the class that binds them. A timeline with the same track names can share
// a class by being added to its list; each playing name should stand in one list.
AT_START(TimelineManager::RegisterProcess<NormalEnemyShow>({"Normal21", "Elite03", "Elite04", "Elite06",
                                                            "Elite10"}));
AT_START(TimelineManager::RegisterProcess<Elite01Show>({"Elite01"}));
AT_START(TimelineManager::RegisterProcess<Elite02Show>({"Elite02"}));
AT_START(TimelineManager::RegisterProcess<Elite11Show>({"Elite11"}));
AT_START(TimelineManager::RegisterProcess<Elite13Show>({"Elite13", "Elite13_Die"}));
// "Timeline_TreemanShow" belongs to the entrance, although a class below bears that name;
// TreemanShow takes the numbered ones that follow.
AT_START(TimelineManager::RegisterProcess<BossEnterSceneShow>({"Timeline_TreemanShow", "Timeline_FalaoShow",
                                                               "Timeline_Boss03_StartLevel"}));
AT_START(TimelineManager::RegisterProcess<TreemanShow>(
    {"Timeline_TreemanShow2", "Timeline_FalaoShow_2", "Timeline_FalaoShow_3", "Timeline_Boss03_StartWalk"}));
AT_START(TimelineManager::RegisterProcess<BossDeadTimeline>({"Timeline_Boss01Death", "Timeline_Boss02Death",
                                                             "Timeline_Boss03Death"}));

}  // namespace

}  // namespace game
