/*
 * Checks that a graphic sits on a UIRect and moves its tint from one colour to another over time.
 * A fade writes its goal and duration into the graphic and puts it on a shared list, which the
 * Animation phase steps through until the time is up.
 */
#include "engine/interface/Graphic.h"

#include "engine/interface/Canvas.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {

// The graphics whose tint is on its way.
class Fades {
 public:
  static void Add(Graphic& graphic) {
    // The flag keeps a graphic in the list only once; a later fade just rewrites the values that
    // the next step reads.
    if (!std::exchange(graphic.m_isFading, true)) g_fading.emplace_back(&graphic);
  }
  static void Step() {
    std::erase_if(g_fading, [](const Ref<Graphic>& graphic) { return !graphic || !Step(*graphic); });
  }
  static void Reset() { g_fading.clear(); }

 private:
  static bool Step(Graphic& graphic) {
    graphic.m_fadeTime += graphic.m_fadeIsUnscaled ? Time::UnscaledDelta() : Time::Delta();
    const float share = graphic.m_fadeSeconds > 0 ? graphic.m_fadeTime / graphic.m_fadeSeconds : 1;
    graphic.m_tint = Lerp(graphic.m_tintFrom, graphic.m_tintTo, share);
    return graphic.m_isFading = share < 1;
  }
  static inline std::vector<Ref<Graphic>> g_fading;
};

namespace {
AT_START(World::AddPhase(World::Phase::Animation, &Fades::Step));
AT_START(World::OnReset(&Fades::Reset));
}  // namespace

void Graphic::OnCreate() {
  if (!GetTransform().As<UIRect>())
    throw std::logic_error(Class().shortName + " needs a UIRect, on '" + Owner().Name() + "'");
}

Canvas* Graphic::GetCanvas() const { return Canvas::Above(GetTransform()); }

void Graphic::FadeTint(Color tint, float seconds, bool unscaled) {
  m_tintTo = tint;
  m_fadeTime = 0;
  m_fadeSeconds = seconds;
  m_fadeIsUnscaled = unscaled;
  if (seconds <= 0)
    m_tint = tint;
  else
    Fades::Add(*this);
  m_tintFrom = m_tint;
}

void Graphic::FadeAlpha(float alpha, float seconds, bool unscaled) {
  // Builds on the goal instead of the present tint, so a colour fade under way still heads for its
  // colour.
  FadeTint(m_tintTo.WithAlpha(alpha), seconds, unscaled);
}

}  // namespace engine
