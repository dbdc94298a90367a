// Plays the effects of a scene by the numbers of the table EffectInfo:
//
//   EffectManager::Instance().Play(1003, {.pos = splash});
//   m_flames = EffectManager::Instance().Play(1111, {.renderers = m_body});
//   m_flames.Stop();
//
// A row's objects are pooled, made anew, or there is only one. Effects of traps and enemies can be switched
// off by the player, and no more of them play at a time than the graphics quality allows.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "core/GameObjectPool.h"
#include "core/TMonoSingleton.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Task.h"
#include "fx/effects/EffectHandle.h"

namespace game {

struct EffectInfo;

// Where an effect plays.
struct EffectPlace {
  Vec3 pos;
  std::optional<Quat> rotation;  // otherwise as in the template
  std::optional<Vec3> scale;     // otherwise the row's
  Ref<Transform> parent;         // whom the effect follows if its row says so
  Vec3 offset;                   // from the parent
  bool turnsWithParent = false;
  std::vector<Ref<Renderer>> renderers;  // what effects that dress others are to dress
};

class EffectManager : public TSceneSingleton<EffectManager> {
 public:
  // Gets the effect when it has begun to play, or none when it can't.
  using Callback = Delegate<void(EffectBase*)>;

  // Once for each level, after Preload.
  void Init();
  // Loads the templates that a level wants to have at hand.
  static Routine Preload();
  // An effect whose template has to be loaded first begins later. One that is switched off or beyond the
  // limit never begins, and its callback isn't called.
  EffectHandle Play(int ID, EffectPlace place, Callback callback = nullptr);

  // For effects that have ended.
  void Recycle(EffectBase& effect);
  void RecycleAll();
  // At the end of the level.
  void Clear();
  static void UnloadAssets();

  // Of traps and enemies, playing now.
  int Count() const;

 private:
  struct Playing {
    Ref<EffectBase> effect;
    bool isCounted;
  };

  static Task<> StartWhenLoaded(Ref<EffectManager> self, int ID, std::string path, EffectPlace place,
                                Callback callback, EffectHandle handle);
  void Start(const EffectInfo& info, const EffectPlace& place, const Callback& callback, EffectHandle handle);
  bool MayPlay(const EffectInfo& info) const;
  // An idle object of the row; none when its template is no effect.
  EffectBase* Take(const EffectInfo& info);
  EffectBase& Make(const ObjectTemplate& source);
  GameObjectPool& PoolOf(const EffectInfo& info);

  std::map<int, GameObjectPool> m_effectPools;
  std::map<int, Ref<EffectBase>> m_instanceEffect;
  std::vector<Playing> m_playingEffect;
  bool m_isInit = false;
};

}  // namespace game
