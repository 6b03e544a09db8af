#include "engine/fonts/fonts.h"

#include <gtest/gtest.h>

#include "base/localisation/localization_manager.h"
#include "content/fonts/font_manager.h"
#include "content/fonts/font_materials.h"
#include "content/fonts/font_style_applier.h"
#include "content/fonts/font_styles.h"
#include "content/localization/localization_loader.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/folder.h"
#include "engine/interface/button.h"
#include "engine/painter/letter_material.h"
#include "engine/rendering/material.h"
#include "engine/scene/template.h"
#include "events/shell_events.h"

namespace Zal {
namespace {

TEST(FontsTest, TextsShowTheirFontAndWordsOnceLoaded) {
  Engine::World world;
  DefineFontMaterials(world);
  const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(Engine::Folder("assets"))));
  DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
  Orvex::LocalizationManager& texts = world.AddObject("Texts").Add<Orvex::LocalizationManager>();
  texts.Load(R"({"IDS_HELLO": "Hello ${name}"})");
  LocalizationLoader& loader = world.AddObject("Loader").Add<LocalizationLoader>();
  FontManager& fonts = world.AddObject("Fonts").Add<FontManager>();
  EXPECT_EQ(fonts.GetCurrentLanguageFontBundles(), std::vector<std::string>{"fontbundle"});

  Engine::SceneObject& title = world.AddObject("Title");
  title.SetActive(false);
  title.Add<Engine::Text>();
  title.Add<UiTextFontStyleApplier>().Style = "font_title";
  title.Add<Orvex::DynamicText>().Text = "loc:IDS_HELLO";
  title.Get<Orvex::DynamicText>()->SetVariable("name", "Ann");
  title.Add<DynamicUiTextUpdater>();
  title.SetActive(true);
  const auto shown = title.Get<Engine::Text>();
  ASSERT_TRUE(shown->Font);
  EXPECT_EQ(shown->Font->Name, "Lato-Bold") << "the style isn't downloaded yet";
  EventDelegate::FirePreloadFont();
  EXPECT_EQ(shown->Font->Name, "Lato-Black");
  EXPECT_TRUE(shown->Material->Has(Engine::LETTER_EDGE));

  texts.UnloadAll();
  texts.Load(R"({"IDS_HELLO": "Hallo ${name}"})");
  loader.TableLoaded.Raise();
  EXPECT_EQ(shown->GetText(), "Hallo Ann");
}

struct Sign : Engine::Component {
  void Describe(Engine::Fields& fields) override {
    fields("_title", Title);
    fields("_okButton", Ok);
    fields("_story", Story);
  }
  void ArrangeTemplate() override { GetWorld().Get<FontStyles>().Apply(*Story, FontStyles::STORY); }
  Engine::Ref<Engine::Text> Title, Story;
  Engine::Ref<Engine::Button> Ok;
};

TEST(FontsTest, TextsOfTemplatesGetTheStyleOfWhatTheyAreFor) {
  Engine::World world;
  world.Get<FontStyles>();
  const Sign& one = Engine::Instantiate(Engine::Template<Sign>());
  const Sign& other = Engine::Instantiate(Engine::Template<Sign>());
  EXPECT_EQ(one.Title->Font, other.Title->Font) << "all change at once";
  const auto button = one.Ok->Owner().GetBelow<Engine::Text>();
  EXPECT_TRUE(button->Font != one.Title->Font && button->Font != one.Story->Font);
  EXPECT_NE(one.Story->Font, one.Title->Font);
}

TEST(FontsTest, AFontThatTheMachineHasSetsTheTextApart) {
  const int32_t light = Engine::FontNumber("Lato-Light");
  ASSERT_GT(light, 0);
  EXPECT_NE(Engine::CharacterWidth('m', false, light), Engine::CharacterWidth('m', false));
  EXPECT_EQ(Engine::CharacterWidth(U'語', false, light), Engine::CharacterWidth(U'語', false));
  EXPECT_EQ(Engine::FontNumber("No such font"), 0);
}

TEST(FontsTest, WhatJoinsEmojiIsNotSeen) {
  for (const char32_t joiner : {U'\u200D', U'\uFE0F', U'\U0001F3FD'}) {
    EXPECT_EQ(Engine::CharacterWidth(joiner, true), 0);
    EXPECT_FALSE(Engine::FindGlyph(joiner, true).Face);
  }
}

}  // namespace
}  // namespace Zal
