#include <gtest/gtest.h>

#include "base/localisation/dynamic_text.h"
#include "base/localisation/localization_manager.h"
#include "base/values/text.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"

namespace Orvex {
namespace {

class Label : public Engine::Component, public ILocalizable {
 public:
  void UpdateText(const std::string& text) override { Shown = text; }
  std::string Shown = "untouched";
};

class LocalisationTest : public testing::Test {
 protected:
  Engine::World _world;
  LocalizationManager& _manager = _world.AddObject("Localisation").Add<LocalizationManager>();
};

TEST_F(LocalisationTest, TheFirstLayerThatHoldsAKeyAnswers) {
  EXPECT_EQ(_manager.Load(R"({"a":"one","b":1.5,"c":null})"), 1);
  EXPECT_EQ(_manager.Load(R"({"a":"two","d":"four"})"), 2);
  EXPECT_EQ(_manager.GetLocalizedValue(" a\r\n"), "one");
  EXPECT_EQ(_manager.GetLocalizedValue("b"), "1.5");
  EXPECT_EQ(_manager.GetLocalizedValue("c"), "");
  EXPECT_FALSE(_manager.ContainsKey(" a"));
  _manager.SetKeyTransform([](const std::string& key) { return std::string(Trim(key)); });
  EXPECT_TRUE(_manager.ContainsKey(" a"));
  _manager.SetKeyTransform(nullptr);
  EXPECT_FALSE(_manager.ContainsKey(" a"));

  EXPECT_TRUE(_manager.Unload(1));
  EXPECT_FALSE(_manager.Unload(1));
  EXPECT_EQ(_manager.GetLocalizedValue("a"), "two");
  EXPECT_FALSE(_manager.ContainsKey("b"));
  EXPECT_EQ(_manager.Layers().Keys().size(), 2u);
  _manager.UnloadAll();
  EXPECT_EQ(_manager.Load("{}"), 3) << "ids are never used again";
}

TEST_F(LocalisationTest, AMissingKeyIsReportedAndShown) {
  std::string missing;
  _manager.Layers().LocalizationNotFound.Add([&](const std::string& key) { missing += key + ";"; });
  EXPECT_EQ(_manager.GetLocalizedValue("IDS_NONE "), "[IDS_NONE]");
  EXPECT_EQ(_manager.GetLocalizedValue(" "), "[]");
  EXPECT_EQ(missing, "IDS_NONE;;");
}

TEST_F(LocalisationTest, ABadTableAddsNoLayer) {
  Engine::TemporaryFolder folder;
  EXPECT_THROW(_manager.Load("[]"), Engine::FormatError);
  EXPECT_THROW(_manager.Load(R"({"a":)"), Engine::FormatError);
  EXPECT_THROW(_manager.Load(folder, "en.json"), Engine::FileError);
  EXPECT_EQ(_manager.Load("{}"), 1);
}

TEST_F(LocalisationTest, ASecondManagerRemovesItself) {
  const Engine::Ref<LocalizationManager> second = _world.AddObject("Other").Add<LocalizationManager>();
  _world.Step();
  EXPECT_FALSE(second);
  EXPECT_EQ(LocalizationManager::GetInstance(), Engine::Ref(_manager));
}

TEST_F(LocalisationTest, DynamicTextFillsReferencesThenVariables) {
  _manager.Load(R"({"GREETING":"Hello ${who}, loc:GREETING!"})");
  Engine::SceneObject& object = _world.AddObject("Text");
  Label& label = object.Add<Label>();
  DynamicText& text = object.Add<DynamicText>();
  _world.Step();
  EXPECT_EQ(label.Shown, "untouched");

  text.Text = "loc:GREETING ${x} loc: ${} ${open";
  text.SetVariable("who", "loc:GREETING");
  text.UpdateText();
  EXPECT_EQ(label.Shown, "Hello loc:GREETING, loc:GREETING! [x] loc: ${} ${open");
  text.RemoveVariable("who");
  text.UpdateText();
  EXPECT_TRUE(label.Shown.starts_with("Hello [who]"));
  text.Text = "loc:OK\u2026";
  text.UpdateText();
  EXPECT_EQ(label.Shown, "[OK]\u2026");
  EXPECT_EQ(DynamicText::GetVariablesFromString("${a} ${b}${a}"), (std::vector<std::string>{"a", "b", "a"}));
}

}  // namespace
}  // namespace Orvex
