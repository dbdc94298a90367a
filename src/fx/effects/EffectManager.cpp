/*
 * Starts effects by the ID of their row and keeps their objects for further use. Play checks the
 * row and the settings, then goes to Start at once or, while the template isn't cached, through
 * StartWhenLoaded. Start gets an object from Take, places it, plays it and fills in the handle. An
 * effect that ends comes back through Recycle, which EffectBase::Clear calls.
 */
#include "fx/effects/EffectManager.h"

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "config/GlobalSetting.h"
#include "core/GlobalInfos.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Log.h"
#include "fx/effects/MaterialEffect.h"

namespace game {

void EffectManager::Init() {
  if (std::exchange(m_isInit, true)) return;
  // Pools are built ahead only for templates that are cached already; PoolOf makes others at their
  // first use.
  for (const EffectInfo& info : CfgManager::GetTable<EffectInfoTable>())
    if (info.IsPreload && info.IsPool && !info.Instance && AssetsManager::Instance().CheckCache(info.Path))
      PoolOf(info);
}

Routine EffectManager::Preload() {
  AssetsManager::Keys paths;
  for (const EffectInfo& info : CfgManager::GetTable<EffectInfoTable>())
    if (info.IsPreload) paths.push_back(info.Path);
  co_await AssetsManager::Instance().LoadAssetsToCacheCoroutine<ObjectTemplate>(paths);
  Log::Info("<color=green>特效资源预加载完成</color>");
}

// Not only those of Preload: others have been loaded on the way.
void EffectManager::UnloadAssets() {
  for (const EffectInfo& info : CfgManager::GetTable<EffectInfoTable>())
    AssetsManager::Instance().UnloadAssetFromCache(info.Path);
}

EffectHandle EffectManager::Play(int ID, EffectPlace place, Callback callback) {
  EffectHandle handle;
  const EffectInfo* info = CfgManager::GetTable<EffectInfoTable>().GetRecord(ID);
  if (!info) {
    if (callback) callback(nullptr);
    return handle;
  }
  if (!MayPlay(*info)) return handle;
  handle.m_state = std::make_shared<EffectHandle::State>();
  // With a cached template the effect starts, and the callback runs, before Play returns.
  if (AssetsManager::Instance().CheckCache(info->Path))
    Start(*info, place, callback, handle);
  else
    StartWhenLoaded(this, ID, info->Path, std::move(place), std::move(callback), handle);
  return handle;
}

// Type 0 is neither switched off nor counted; type 2 hangs on the setting for enemies, other types
// on that for traps.
bool EffectManager::MayPlay(const EffectInfo& info) const {
  if (info.Type == 0) return true;
  const Attribute<bool> shown =
      info.Type == 2 ? GameDataAttribute::Setting_EnemyEffect : GameDataAttribute::Setting_TrapEffect;
  if (!GlobalInfos::Get(shown)) return false;
  const std::vector<int>& limits = GlobalSetting::Get().MaxEffectCount;
  const auto quality = static_cast<size_t>(GlobalInfos::Get(GameDataAttribute::Setting_GraphicsQuality));
  // With limits 10 and 20 a quality of 5 takes the last one, and the play is refused when 20
  // already count.
  return limits.empty() || Count() < limits[std::min(quality, limits.size() - 1)];
}

int EffectManager::Count() const {
  return static_cast<int>(
      std::count_if(m_playingEffect.begin(), m_playingEffect.end(),
                    [](const Playing& playing) { return playing.isCounted && playing.effect; }));
}

Task<> EffectManager::StartWhenLoaded(Ref<EffectManager> self, int ID, std::string path, EffectPlace place,
                                      Callback callback, EffectHandle handle) {
  // Much can change during the wait, so self is a Ref that can turn null and the row is looked up
  // afresh afterwards.
  const bool isLoaded = co_await AssetsManager::Instance().LoadAssetToCacheAsync_s<ObjectTemplate>(path);
  // The level may have ended meanwhile.
  if (!self || !self->m_isInit) {
    AssetsManager::Instance().UnloadAssetFromCache(path);
    co_return;
  }
  const EffectInfo* info = CfgManager::GetTable<EffectInfoTable>().GetRecord(ID);
  if (isLoaded && info && !handle.m_state->isStopped) self->Start(*info, place, callback, handle);
}

void EffectManager::Start(const EffectInfo& info, const EffectPlace& place, const Callback& callback,
                          EffectHandle handle) {
  EffectBase* effect = Take(info);
  if (effect) {
    // Listed before Play, since Recycle looks for the effect in the list; a shared instance that
    // still plays is there already.
    if (!effect->IsPlaying()) m_playingEffect.push_back({effect, info.Type != 0});
    if (auto* material = effect->As<MaterialEffect>()) material->SetRenderers(place.renderers);
    effect->GetTransform().SetPosition(place.pos);
    effect->SetScale(place.scale.value_or(Vec3::One() * info.Scale));
    if (place.rotation) effect->GetTransform().SetRotation(*place.rotation);
    // Comes before SetOffset, which turns the offset into the parent's directions.
    effect->parent = place.parent;
    effect->SetOffset(place.offset);
    // Play finds its row by this ID.
    effect->ID = info.ID;
    effect->Play();
    handle.m_state->effect = effect;
    // Play changes nothing for an instance that was playing already, so the new handle names the
    // same play as the earlier one.
    handle.m_state->playNumber = effect->PlayNumber();
    if (!effect->IsPlaying()) {  // it had nothing to play on
      Recycle(*effect);
      effect = nullptr;
    }
  }
  if (effect && place.turnsWithParent) effect->isFollowRotation = true;
  if (callback) callback(effect);
}

EffectBase* EffectManager::Take(const EffectInfo& info) {
  const auto source = FindCachedAsset<ObjectTemplate>(info.Path);
  if (!source || !source->Root().Get<EffectBase>()) {
    if (info.IsPool && !info.Instance)
      Log::Error("特效_ {0} 未挂载EffectBase组件", info.Note);
    else
      Log::Error("ID：{0}特效，未挂载脚本", info.ID);
    return nullptr;
  }
  // One object per ID serves its plays; it is made at the first and again if it has been
  // destroyed.
  if (info.Instance) {
    Ref<EffectBase>& instance = m_instanceEffect[info.ID];
    if (!instance) instance = &Make(*source);
    return instance;
  }
  return info.IsPool ? PoolOf(info).Pop().Get<EffectBase>() : &Make(*source);
}

// Switched off again, after its creation hooks have run: Play places it first.
EffectBase& EffectManager::Make(const ObjectTemplate& source) {
  SceneObject& object = source.Copy(&GetTransform());
  object.SetActive(false);
  return *object.Get<EffectBase>();
}

GameObjectPool& EffectManager::PoolOf(const EffectInfo& info) {
  const auto pool = m_effectPools.find(info.ID);
  if (pool != m_effectPools.end()) return pool->second;
  GameObjectPool made(FindCachedAsset<ObjectTemplate>(info.Path), info.PoolCount, &GetTransform());
  return m_effectPools.emplace(info.ID, std::move(made)).first->second;
}

void EffectManager::Recycle(EffectBase& effect) {
  // What was destroyed without having been stopped goes too.
  const auto isDone = [&](const Playing& playing) { return !playing.effect || playing.effect == &effect; };
  // When nothing is erased the effect isn't listed and is left alone.
  if (std::erase_if(m_playingEffect, isDone) == 0) return;
  const EffectInfo* info = CfgManager::GetTable<EffectInfoTable>().GetRecord(effect.ID);
  // The shared instance stays, switched off, for its next play.
  if (info && info->Instance) return;
  // An object without a pool was made for one play and goes with it.
  const auto pool = m_effectPools.find(effect.ID);
  if (pool != m_effectPools.end())
    pool->second.Push(&effect.Owner());
  else
    Destroy(&effect.Owner());
}

void EffectManager::RecycleAll() {
  // Goes over a copy, as Stop takes entries out of the list through Recycle.
  for (const Playing& playing : std::vector(m_playingEffect))
    if (playing.effect) playing.effect->Stop();
}

void EffectManager::Clear() {
  // First, so that loads that finish from now on start nothing until the next Init. RecycleAll
  // comes before the pools are cleared, because pooled effects go back into them.
  m_isInit = false;
  RecycleAll();
  for (auto& [id, effect] : std::exchange(m_instanceEffect, {}))
    if (effect) Destroy(&effect->Owner());
  for (auto& [id, pool] : std::exchange(m_effectPools, {})) pool.Clear();
}

}  // namespace game
