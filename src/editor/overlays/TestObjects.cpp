/*
 * Runs small experiments with bindable texts and with loading, and writes what happens to the log.
 * The binding test does all its changes once at the start, while the loading test waits for a key
 * in each frame.
 */
#include "editor/overlays/TestObjects.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/assets/AssetsManager.h"
#include "engine/input/Input.h"
#include "ui/binding/I18NBO.h"

namespace game {

REGISTER_CLASS(TestBindableObject)
REGISTER_CLASS(test)

namespace {

void LogValue(const char* name, const TBindableObject<AI18NBO>& bindable) {
  Log::Info("{0}", name);
  Log::Info("{0}", bindable.Value()->GetText());
}

}  // namespace

TestBindableObject2::TestBindableObject2() {
  Obj.OnValueChanged(this, [this] { InvokeValueChangedEvent(); });
}

void TestBindableObject::OnStart() {
  const auto plain = std::make_shared<I18NBO_PlainText>();
  const auto filled = std::make_shared<I18NBO_ParamsText>();
  TBindableObject<AI18NBO> first, second(filled);
  // The handlers refer to the two local bindables, so they are good only until this method
  // returns.
  first.OnValueChanged(this, [&] { LogValue("tbo1", first); });
  second.OnValueChanged(this, [&] { LogValue("tbo2", second); });

  filled->SetBase(plain);
  filled->SetArgs("i18n3_arg1", 2);
  first = filled;
  plain->SetText("{0}, {1}");
  // From here plain is no longer the base of filled, while first comes to hold plain directly.
  filled->SetBase(nullptr);
  first = plain;
  plain->SetText("i18n1 text 1");
}

std::string priorityqueuetest::Name::ToString() const { return Format("({0},{1})", k, value); }

void test::OnFrame() {
  if (!Input::WentDown(Key::P)) return;
  // Shared with the callback, which may run after this method has returned. The log shows Null if
  // it hasn't run yet.
  const auto result = std::make_shared<Ref<SceneObject>>();
  AssetsManager::Instance().InstantiateAsync(CfgManager::GetTable<EnemyInfoTable>().GetRecord(1)->Res,
                                             [result](SceneObject* object) { *result = object; });
  Log::Info("{0}", *result ? (*result)->Name() : "Null");
}

}  // namespace game
