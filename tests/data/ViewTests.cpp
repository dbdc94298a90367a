// Whether the templates of all views have what their classes ask for.
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Sprite.h"
#include "engine/testing/TestHost.h"
#include "ui/IUIView.h"

using namespace game;

// Each file directly in data/Views is loaded by its stem, and what LookUpWidgets reports for its
// root is added as a non-fatal failure, so one run lists the problems of several views. A template
// that doesn't load ends the whole test.
TEST(GameViews, HaveAllTheirWidgets) {
  TestHost host;
  for (const auto& file : std::filesystem::directory_iterator("data/Views")) {
    if (file.is_directory()) continue;  // of parts
    const std::string name = file.path().stem().string();
    const auto source = Assets::Load<ObjectTemplate>("Views/" + name);
    ASSERT_TRUE(source) << name;
    IUIView* view = source->Root().Get<IUIView>();
    if (!view) continue;  // a part that views are made of
    for (const std::string& problem : view->LookUpWidgets(source->Root().GetTransform()))
      ADD_FAILURE() << file.path().string() << ": " << problem;
  }
}

TEST(GameSprites, PortrayModelsThatExist) {
  TestHost host;
  for (const auto& file : std::filesystem::directory_iterator("data/Atlases")) {
    const auto atlas = Assets::Load<SpriteAtlas>(file.path().stem().string());
    ASSERT_TRUE(atlas) << file.path();
    // An empty look is skipped, and so is a symbol of one character or without a slash: "/" alone
    // asks for no template, while a longer one with a slash must load as one.
    for (const auto& [name, look] : atlas->sprites)
      if (look && look->symbol.size() > 1 && look->symbol.find('/') != std::string::npos)
        EXPECT_TRUE(Assets::Load<ObjectTemplate>(look->symbol)) << name;
  }
}
