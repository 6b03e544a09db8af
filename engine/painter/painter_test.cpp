#include "engine/painter/painter.h"

#include <cstdlib>
#include <gtest/gtest.h>

#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

class RewardCard : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_button", Button, OnSameObject{});
    fields("_icon", Icon);
    fields("_amountText", Amount);
  }
  Ref<Engine::Button> Button;
  Ref<Image> Icon;
  Ref<Text> Amount;
};

class SettingsPopup : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_title", Title);
    fields("_bodyText", Body);
    fields("_closeButton", Close);
    fields("_musicToggle", Music);
    fields("_volumeSlider", Volume);
    fields("_languageDropdown", Language);
    fields("_nameField", Name);
    fields("_avatar", Avatar);
    fields("_cards", Cards, Count{5});
    fields("_newsScrollView", News);
    fields("_okButton", Ok);
    fields("_cancelButton", Cancel);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Title, Body;
  Ref<Button> Close, Ok, Cancel;
  Ref<Toggle> Music;
  Ref<Slider> Volume;
  Ref<Dropdown> Language;
  Ref<InputField> Name;
  Ref<Image> Avatar;
  std::vector<Ref<RewardCard>> Cards;
  Ref<ScrollView> News;
};

class TopBar : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_coinsText", Coins);
    fields("_cashText", Cash);
    fields("_mailButton", Mail);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Coins, Cash;
  Ref<Button> Mail;
};

TEST(PainterTest, AScreenWithoutArtCanBeRead) {
  World world;
  SettingsPopup& popup = Instantiate(Template<SettingsPopup>());
  popup.Title->SetText("<b>Settings</b>");
  popup.Body->SetText(
      "Choose how the game <color=#ffcc00>looks</color> and sounds. Long texts are set in as many lines as "
      "they need, <i>whatever</i> they say.");
  popup.Music->SetIsOn(true);
  popup.Volume->SetValue(0.6f);
  popup.Language->SetOptions({"English", "Français", "Deutsch"});
  popup.Cancel->SetInteractable(false);
  popup.Cards[1]->Amount->SetText("x 250");
  for (int i = 0; i < 9; i++) Instantiate(Template<RewardCard>(), &popup.News->Content->Owner());
  TopBar& bar = Instantiate(Template<TopBar>());
  bar.Canvas->SetSortingLayer("TopBar");
  bar.Coins->SetText("12,500");
  TopBar& lower = Instantiate(Template<TopBar>());
  lower.Canvas->SetSortingLayer("BottomBar");
  if (std::getenv("OPEN")) Tap(popup.Language);
  world.Step();
  const Picture picture = Painter::Paint(world);
  if (const char* path = std::getenv("PICTURE")) SavePng(picture, path);
  const Rectangle ok = popup.Ok->Rect().WorldRectangle();
  const Colour seen = picture.At(int(ok.X + 14), int(picture.Height() - ok.Y - 14));
  EXPECT_GT(seen.B, 0.7f) << "a button is a blue shape";
}

}  // namespace
}  // namespace Engine
