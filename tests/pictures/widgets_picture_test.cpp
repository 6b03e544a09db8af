// The shared widgets on a few screens. PICTURES=FOLDER ./test tests/pictures leaves them there.
#include <cstdlib>

#include "data/records/battles/tournament_data.h"
#include "engine/interface/toggle.h"
#include "engine/painter/painter.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/badges/banner_call_to_action_notification.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/carousel.h"
#include "ui/widgets/collapsable_menu.h"
#include "ui/widgets/currency_counter.h"
#include "ui/widgets/multi_panel_controller.h"
#include "ui/widgets/player_level_counter.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/section_shop_banner_view.h"
#include "ui/widgets/setting_toggle.h"
#include "ui/widgets/timer.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip.h"
#include "ui/widgets/virtual_canvas_view.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Engine::Ref;

class WidgetCell : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_button", Button, Engine::OnSameObject{});
    fields("_giftIcon", Icon);
    fields("_amountText", Amount);
  }
  Ref<Engine::Button> Button;
  Ref<Engine::Image> Icon;
  Ref<Engine::Text> Amount;
};

class WidgetsScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_canvas", Canvas, Engine::OnSameObject{});
    fields("_title", Title);
    fields("_levelText", Level);
    fields("_coinsText", Coins);
    fields("_timerText", Timer);
    fields("_newsTab", News);
    fields("_mailTab", Mail);
    fields("_mailBadge", MailBadge);
    fields("_list", List);
    fields("_buyButton", Buy);
    fields("_storeButton", TooDear);
    fields("_claimButton", Claim);
    fields("_claimBadge", ClaimBadge);
  }
  void ArrangeTemplate() override {
    Coins->SetResource(SorvelResourceType::Softcash);
    MailBadge->PutOn(*Mail, {CallToActionId::MessageCenter});
    ClaimBadge->PutOn(*Claim, {CallToActionId::ClaimableAchievement});
    List->MakeRoots(2);
    List->UseCells<WidgetCell>();
  }

  Ref<Engine::Canvas> Canvas;
  Ref<Engine::Text> Title;
  Ref<PlayerLevelCounter> Level;
  Ref<CurrencyCounter> Coins;
  Ref<Zal::Timer> Timer;
  Ref<Engine::Toggle> News, Mail;
  Ref<CallToActionNotification> MailBadge, ClaimBadge;
  Ref<VirtualCanvasView> List;
  Ref<PriceButton> Buy, TooDear;
  Ref<Engine::Button> Claim;
};

class WidgetsPictureTest : public WidgetFixture {
 protected:
  void LeavePicture(const char* name) {
    _world.Step(40, 0.05f);
    const char* folder = std::getenv("PICTURES");
    if (folder) SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + name + ".png");
  }
};

TEST_F(WidgetsPictureTest, CountersListsAndPriceButtonsAreSeen) {
  GivePlayer(SorvelResourceType::Softcash, 700);
  for (int i = 0; i < 12; i++) CallToActionHelper::DispatchMessage(i, false);
  CallToActionHelper::DispatchAchievementClaimable("walker");
  WidgetsScreen& screen = Engine::Instantiate(Engine::Template<WidgetsScreen>());
  screen.Title->SetText("Widgets");
  screen.News->SetIsOn(true);
  screen.Timer->NetTimer.SetEndIn(100, TimeUnit::Minute);
  screen.Timer->StartTimer();
  const auto cost = DataManager::Instance().GetData<TournamentData>("tournament_no_wardens")->Cost;
  screen.Buy->SetCost(cost);
  screen.TooDear->SetCost(Engine::New<ResourceCost>(*cost));
  screen.List->SetTitle(0, "Team");
  screen.List->SetCount(0, 4);
  screen.List->SetTitle(1, "Collection");
  screen.List->SetCount(1, 40);
  LeavePicture("Widgets");
  for (const Ref<Engine::Button>& button : {screen.Buy->Button, screen.TooDear->Button, screen.Claim}) {
    EXPECT_EQ(Engine::WhatBlocksTap(*button), "");
  }
}

class OfferCard : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_offerTitle", Title);
    fields("_chestIcon", Icon);
    fields("_description", Description);
    fields("_buyButton", Buy);
  }
  Ref<Engine::Text> Title, Description;
  Ref<Engine::Image> Icon;
  Ref<PriceButton> Buy;
};

class NoticesScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_canvas", Canvas, Engine::OnSameObject{});
    fields("_title", Title);
    fields("_offers", Offers);
    fields("_shieldIcon", Shield);
    fields("_claimButton", Claim);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Engine::Text> Title;
  Ref<Carousel> Offers;
  Ref<Engine::Image> Shield;
  Ref<Engine::Button> Claim;
};

TEST_F(WidgetsPictureTest, MessagesAndOffersAreSeen) {
  NoticesScreen& screen = Engine::Instantiate(Engine::Template<NoticesScreen>());
  screen.Title->SetText("Notices");
  for (int i = 0; i < 3; i++) {
    OfferCard& card = Engine::Instantiate(Engine::Template<OfferCard>(), &screen.Offers->ItemRoot());
    card.Title->SetText("Beginner's pack");
    card.Description->SetText("Darts, coins and DNA of a rare creature");
    card.Buy->SetCost(DataManager::Instance().GetData<TournamentData>("tournament_no_wardens")->Cost);
    screen.Offers->AddItem(card.Owner());
  }
  auto& toasters = _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  toasters.PostLocalizedText("Your friend has sent you a gift");
  toasters.PostLocalizedText(
      "The store can't be reached. Your purchase will be completed with the next login.",
      ToasterLevel::Error);
  _world.Step();
  Tooltip::Show(*screen.Offers, "Shield", "Takes half of the damage of the next two attacks.");
  LeavePicture("Notices");
  EXPECT_EQ(Engine::WhatBlocksTap(*screen.Claim), "");
}

// --- More widgets, and a popup of several panels

class SectionsScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_canvas", Canvas, Engine::OnSameObject{});
    fields("_title", Title);
    fields("_banner", Banner);
    fields("_open", Open);
    fields("_closed", Closed);
    fields("_metricToggle", Metric);
    fields("_battleTab", Battle);
    fields("_mapTab", Map);
    fields("_battleBadge", Badge);
    fields("_freeTimer", Free);
  }
  void ArrangeTemplate() override {
    Badge->PutOn(*Battle, {CallToActionId::Battle});
    Badge->AddBanner(CallToActionHelper::BACK_TO_CAMPAIGN_BANNER, "IDS_LEVEL");
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Engine::Text> Title;
  Ref<SectionShopBannerView> Banner;
  Ref<CollapsableMenu> Open, Closed;
  Ref<ToggleMetricSystem> Metric;
  Ref<Engine::Toggle> Battle, Map;
  Ref<BannerCallToActionNotification> Badge;
  Ref<OverheadTimer> Free;
};

TEST_F(WidgetsPictureTest, SectionsAndBannersAreSeen) {
  SectionsScreen& screen = Engine::Instantiate(Engine::Template<SectionsScreen>());
  screen.Title->SetText("Sections");
  screen.Banner->SetHeaderText("Coins");
  screen.Banner->SetCurrencyCounterResourceTypeData(DataManager::Instance().GetResource<ResourceTypeData>(2));
  screen.Banner->SetTimer(90'000, "IDS_LEVEL", [] {});
  screen.Open->SetTitle("Tracked");
  screen.Closed->SetTitle("Seen");
  for (int i = 0; i < 6; i++) Engine::Instantiate(Engine::Template<WidgetCell>(), &screen.Open->Content());
  screen.Closed->ForceCollapse();
  screen.Free->UpdateState(3725);
  CallToActionHelper::DispatchCampaignShortcutBanner();
  LeavePicture("Sections");
  EXPECT_EQ(Engine::WhatBlocksTap(*screen.Metric), "");
}

class ArenaPanel : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_panelTitle", Title);
    fields("_trophyIcon", Trophy);
    fields("_description", Description);
  }
  Ref<Engine::Text> Title, Description;
  Ref<Engine::Image> Trophy;
};

class PopupArenaInfo : public MultiPanelController {
 public:
  static constexpr std::string_view POPUP_ID = "PopupArenaInfo";
};

TEST_F(WidgetsPictureTest, AnExplanationIsTurnedOver) {
  PopupManager& popups = _world.AddObject("Popups").Add<PopupManager>();
  DefinePopup<PopupArenaInfo>(_world);
  popups.Show(PopupArenaInfo::POPUP_ID);
  auto& popup = *popups.GetLastPopupOpened()->Get<PopupArenaInfo>();
  popup.SetPanelsAndDisplay(std::vector(3, MultiPanelController::TemplateOf<ArenaPanel>()));
  for (const auto& panel : popup.GetInitializedPanels()) {
    panel->Get<ArenaPanel>()->Description->SetText("Win battles to climb from one arena to the next.");
  }
  _world.Step(5, 0.1f);
  const Engine::Vector2 middle{540, _world.Get<Engine::InterfaceSystem>().ScreenSize.Y / 2};
  const auto swipe = [&](float way) {
    Engine::Drag(middle, middle + Engine::Vector2{way, 0});
    _world.Step(10, 0.1f);
  };
  swipe(200);
  EXPECT_EQ(popup.CurrentIndex(), 0) << "nothing before the first";
  swipe(-200);
  EXPECT_EQ(popup.CurrentIndex(), 1);
  LeavePicture("PopupArenaInfo");
}

}  // namespace
}  // namespace Zal
