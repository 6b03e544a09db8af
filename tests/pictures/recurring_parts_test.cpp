// How the parts look that many screens have: badges, countdowns, bars with a text, tabs, cards and rows with
// prices. PICTURES=FOLDER ./test tests/pictures leaves them in a folder.
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/slider.h"
#include "engine/interface/tap.h"
#include "engine/interface/toggle.h"
#include "engine/rendering/sprite.h"
#include "ui/popups/popup.h"
#include "ui/popups/popup_fixture.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

using Engine::Count;
using Engine::Image;
using Engine::OnSameObject;
using Engine::Slider;
using Engine::Toggle;

class OfferCard : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_button", Button, OnSameObject{});
    fields("_portrait", Portrait);
    fields("_nameText", Name);
    fields("_amountText", Amount);
    fields("_priceText", Price);
    fields("_newDot", New);
  }
  Ref<Engine::Button> Button;
  Ref<Image> Portrait, New;
  Ref<Text> Name, Amount, Price;
};

class OfferRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_icon", Icon);
    fields("_title", Title);
    fields("_description", Description);
    fields("_progressBar", Progress);
    fields("_progressText", ProgressText);
    fields("_timerText", Timer);
    fields("_buyButton", Buy);
  }
  Ref<Image> Icon;
  Ref<Text> Title, Description, ProgressText, Timer;
  Ref<Slider> Progress;
  Ref<Button> Buy;
};

class PopupOffers : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupOffers";
  void Describe(Fields& fields) override {
    fields("_title", Title);
    fields("_timerText", Timer);
    fields("_offersTab", Offers);
    fields("_itemsTab", Items);
    fields("_itemsBadge", News);
    fields("_passBar", Pass);
    fields("_passText", PassText);
    fields("_cards", Cards, Count{6});
    fields("_rows", Rows, Count{4});
    fields("_mailButton", Mail);
    fields("_mailBadgeText", Unread);
    fields("_buyButton", Buy);
    fields("_closeButton", Close);
  }
  Ref<Text> Title, Timer, PassText, Unread, News;
  Ref<Toggle> Offers, Items;
  Ref<Slider> Pass;
  std::vector<Ref<OfferCard>> Cards;
  std::vector<Ref<OfferRow>> Rows;
  Ref<Button> Mail, Buy, Close;
};

class RecurringPartsTest : public PopupFixture {
 protected:
  RecurringPartsTest() { DefinePopup<PopupOffers>(_world); }
};

Engine::Rectangle PlaceOf(const Engine::Component& part) { return Engine::RectOf(part).WorldRectangle(); }

TEST_F(RecurringPartsTest, BadgesAndCaptionsStandOnWhatTheyBelongTo) {
  _popups.Show(PopupOffers::POPUP_ID);
  PopupOffers& popup = *_popups.GetLastPopupOpened()->Get<PopupOffers>();
  popup.Title->SetText("Offers");
  popup.Timer->SetText("2d 14h");
  popup.Offers->SetIsOn(true);
  SetLabel(*popup.Offers, "Today's offers");
  SetLabel(*popup.Items, "All items");
  SetLabel(*popup.Mail, "Mails");
  popup.News->SetText("3");
  popup.Unread->SetText("12");
  popup.Pass->SetValue(0.4f);
  popup.PassText->SetText("40 / 100");
  SetLabel(*popup.Buy, "<sprite=1> 250");
  const char* names[] = {"Coins", "Gems", "Darts", "DNA", "Tickets", "Chest"};
  for (size_t i = 0; i < popup.Cards.size(); i++) {
    OfferCard& card = *popup.Cards[i];
    card.Portrait->Sprite = Engine::New<Engine::Sprite>(names[i]);
    card.Name->SetText(names[i]);
    card.Amount->SetText("x 50");
    card.Price->SetText("<sprite=2> 500 ");
    card.New->Owner().SetActive(i % 4 == 0);
  }
  for (const Ref<OfferRow>& row : popup.Rows) {
    row->Title->SetText("Starter pack");
    row->Description->SetText("Everything that a new keeper needs");
    row->Progress->SetValue(0.3f);
    row->ProgressText->SetText("3 / 10");
    row->Timer->SetText("12h 30m");
    SetLabel(*row->Buy, "4,99 €");
  }
  SeePopup();
  EXPECT_TRUE(PlaceOf(*popup.Pass).Contains(PlaceOf(*popup.PassText).Centre()));
  const Engine::Rectangle mail = PlaceOf(*popup.Mail), unread = PlaceOf(*popup.Unread);
  EXPECT_TRUE(unread.Contains({mail.Right() - 10, mail.Top() - 5})) << "on the button's corner";
  EXPECT_EQ(Engine::WhatBlocksTap(*popup.Mail), "");
  EXPECT_EQ(Engine::WhatBlocksTap(*popup.Cards[0]->Button), "");
}

}  // namespace
}  // namespace Zal
