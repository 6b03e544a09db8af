#include <gtest/gtest.h>

#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "core/util/number_text.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/interface_input.h"
#include "engine/rendering/sprite.h"
#include "events/shell_events.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/badges/call_to_action_selector.h"
#include "ui/widgets/carousel.h"
#include "ui/widgets/collapsable_menu.h"
#include "ui/widgets/currency_counter.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/tab_group.h"
#include "ui/widgets/text_teletype.h"
#include "ui/widgets/timer.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/toggle_visual.h"
#include "ui/widgets/tooltip.h"
#include "ui/widgets/tooltip_manager.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class WidgetsTest : public WidgetFixture {};

class ButtonWithHint : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_button", Button, Engine::OnSameObject{});
    fields("_hint", Hint, Engine::OnSameObject{});
  }
  Engine::Ref<Engine::Button> Button;
  Engine::Ref<TooltipTrigger> Hint;
};

TEST_F(WidgetsTest, ATimerShowsItsTwoLargestUnitsAndEndsOnce) {
  Timer& timer = Add<Timer>("_timer");
  const struct {
    int64_t Length;
    TimeUnit::Enum Unit;
    const char* Shown;
  } cases[] = {{0, TimeUnit::Second, "0m 0s"},         {3599, TimeUnit::Second, "59m 59s"},
               {3725, TimeUnit::Second, "1h 2m"},      {86399, TimeUnit::Second, "23h 59m"},
               {90061, TimeUnit::Second, "1d 1h"},     {2, TimeUnit::Week, "14d 0h"},
               {61999, TimeUnit::Millisecond, "1m 1s"}};
  for (const auto& [length, unit, shown] : cases) {
    timer.SetTimerText(length, unit);
    EXPECT_EQ(TextOf(timer), shown);
  }

  int ends = 0;
  timer.Callback.Add([&ends] { ends++; });
  timer.NetTimer.SetEndIn(3, TimeUnit::Second);
  timer.SetPreTextLocId("IDS_LEVEL");
  timer.StartTimer();
  _world.Step(2, 1);
  EXPECT_EQ(TextOf(timer), "Level 0m 1s");
  EXPECT_EQ(ends, 0);
  _world.Step(3, 1);
  EXPECT_EQ(TextOf(timer), "Level 0m 0s");
  EXPECT_EQ(ends, 1);

  timer.NetTimer.SetEndIn(1, TimeUnit::Second);
  timer.StartTimer();
  timer.StopTimer();
  _world.Step(3, 1);
  EXPECT_EQ(ends, 1) << "stopped before its end";
}

TEST_F(WidgetsTest, AnAmountIsCountedToItsNewValue) {
  GivePlayer(SorvelResourceType::Softcash, 100);
  CurrencyCounter& counter = Add<CurrencyCounter>("_coins");
  counter.SetResource(SorvelResourceType::Softcash);
  EXPECT_EQ(TextOf(counter), "100");

  GivePlayer(SorvelResourceType::Softcash, 200);
  _world.Step(6, 0.1f);
  EXPECT_EQ(TextOf(counter), "150");
  _world.Step(10, 0.1f);
  EXPECT_EQ(TextOf(counter), "200");

  counter.Owner().SetActive(false);
  GivePlayer(SorvelResourceType::Softcash, 50);
  counter.Owner().SetActive(true);
  _world.Step(15, 0.1f);
  EXPECT_EQ(TextOf(counter), "50") << "changed while it was hidden";

  const auto coins = DataManager::Instance().GetResource<ResourceTypeData>(2);
  GivePlayer(SorvelResourceType::Softcash, coins->GetVisualMax() + 1);
  _world.Step(15, 0.1f);
  EXPECT_EQ(TextOf(counter), TextOfNumber(coins->GetVisualMax()) + "+");
}

TEST_F(WidgetsTest, AnAmountBouncesWithinItsRoom) {
  CurrencyCounter& counter = Add<CurrencyCounter>("_coins");
  counter.SetResource(SorvelResourceType::Softcash);
  const auto coins = DataManager::Instance().GetResource<CurrencyResourceData>(2);
  const Engine::Ref<Engine::Text> text = counter.Owner().GetBelow<Engine::Text>();
  const auto bounce = [&](int64_t amount, float room) {
    GivePlayer(SorvelResourceType::Softcash, amount);
    _world.Step(15, 0.1f);
    text->Rect().SetWidth(room * text->PreferredSize().X);
    EventDelegate::FirePlayCurrencyAnim(coins);
    _world.Step(7, 0.025f);
    return counter.Owner().LocalScale.X;
  };
  EXPECT_GT(bounce(100, 2), 1.3f);
  EXPECT_NEAR(bounce(1'000'000, 1.1f), 1.1f, 0.01f) << "its icon is beside it";
  EXPECT_EQ(bounce(1'000'000, 0.9f), 1);
}

TEST_F(WidgetsTest, APriceSaysWhetherThePlayerCanPay) {
  const auto tournament = DataManager::Instance().GetData<TournamentData>("tournament_no_wardens");
  PriceButton& button = Add<PriceButton>("_buyButton");
  EXPECT_TRUE(button.CanAfford()) << "nothing to pay";
  button.SetCost(tournament->Cost);
  EXPECT_EQ(TextOf(button), "<sprite=2> 500 ");
  EXPECT_FALSE(button.CanAfford());
  const Engine::Colour tooDear = button.Owner().GetBelow<Engine::Text>()->Colour;
  GivePlayer(SorvelResourceType::Softcash, 500);
  EXPECT_TRUE(button.CanAfford());
  EXPECT_NE(button.Owner().GetBelow<Engine::Text>()->Colour, tooDear);
}

TEST_F(WidgetsTest, AToggleVisualShowsOneOfItsObjects) {
  Engine::SceneObject& tab = _canvas.AddChild("_tab");
  Engine::Toggle& toggle = tab.Add<Engine::Toggle>();
  ToggleVisual& visual = tab.Add<ToggleVisual>();
  int changes = 0;
  toggle.Changed.Add([&changes](bool) { changes++; });
  visual.SetState(true);
  EXPECT_TRUE(toggle.IsOn()) << "the toggle itself, without other objects";
  EXPECT_EQ(changes, 0);
}

// --- Badges

class MailScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_mailButton", Mail);
    fields("_mailBadge", Badge);
  }
  void ArrangeTemplate() override { Badge->PutOn(*Mail, {CallToActionId::MessageCenter}); }
  Engine::Ref<Engine::Button> Mail;
  Engine::Ref<CallToActionNotification> Badge;
};

TEST_F(WidgetsTest, ABadgeCountsWhatWaitsForThePlayer) {
  CallToActionHelper::DispatchMessage(1, false);
  const MailScreen& screen = Add<MailScreen>("Screen");
  const auto alpha = [&screen] { return screen.Badge->Owner().Get<Engine::CanvasGroup>()->Alpha; };
  _world.Step();
  EXPECT_EQ(screen.Badge->Owner().Parent(), &screen.Mail->Owner());
  EXPECT_EQ(TextOf(*screen.Badge), "1");
  EXPECT_EQ(alpha(), 1);

  CallToActionHelper::DispatchMessage(2, true);
  CallToActionHelper::DispatchMessage(2, true);
  CallToActionHelper::DispatchMessage(3, true);
  CallToActionHelper::DispatchPvpPlayReminder();
  EXPECT_EQ(TextOf(*screen.Badge), "2") << "of the most important level";
  EXPECT_EQ(screen.Badge->ActiveCount(), 3);
  EXPECT_EQ(CallToActionHelper::GetUnreadCount(CallToActionId::MessageCenter), 3);

  CallToActionHelper::DispatchSocialMessage("gift", CallToActionId::MessageCenter,
                                            CallToAction::LevelType::Collectable);
  Engine::Tap(*screen.Mail);
  EXPECT_EQ(screen.Badge->ActiveCount(), 1) << "it has to be collected, not just seen";
  CallToActionHelper::ClearCategory(CallToActionId::MessageCenter);
  EXPECT_EQ(alpha(), 0);
  EXPECT_TRUE(CallToActionHelper::HasUnread(CallToActionId::PvpPlayReminder));
}

class CampaignTab : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_tabButton", Tab);
    fields("_newBadge", New);
    fields("_reminderBadge", Reminder);
    fields("_badges", Badges, Engine::OnSameObject{});
  }
  void ArrangeTemplate() override {
    New->PutOn(*Tab, {CallToActionId::CampaignAlert});
    Reminder->PutOn(*Tab, {CallToActionId::CampaignPlayReminder});
    Badges->BadgesList = {New, Reminder};
  }
  Engine::Ref<Engine::Button> Tab;
  Engine::Ref<CallToActionNotification> New, Reminder;
  Engine::Ref<CallToActionSelector> Badges;
};

TEST_F(WidgetsTest, OfSeveralBadgesTheFirstWithSomethingToSayIsShown) {
  const CampaignTab& screen = Add<CampaignTab>("Screen");
  const auto shown = [&screen, this] {
    _world.Step();
    const bool isNew = screen.New->Owner().IsActive(), isReminder = screen.Reminder->Owner().IsActive();
    return isNew && isReminder ? "both" : isNew ? "new" : "reminder";
  };
  CallToActionHelper::DispatchCampaignPlayReminder();
  EXPECT_STREQ(shown(), "reminder");
  CallToActionHelper::DispatchCampaignTabAlert("mission");
  EXPECT_STREQ(shown(), "new");
  CallToActionHelper::RemoveCampaignTabAlert("mission");
  EXPECT_STREQ(shown(), "reminder");
  EXPECT_EQ(screen.Reminder->Owner().Parent(), &screen.Tab->Owner());
}

// --- Messages and explanations

TEST_F(WidgetsTest, ToastersComeOneByOneAndGo) {
  ToasterNotificationCenter& center = _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  const auto shown = [this] {
    std::vector<std::string> texts;
    for (const auto& toaster : _world.FindAll<ToasterNotification>()) texts.push_back(TextOf(*toaster));
    return texts;
  };
  center.QueuePosts({"IDS_LEVEL", "IDS_QUIT"}, ToasterLevel::Error);
  EXPECT_EQ(shown(), std::vector<std::string>{"Level"});
  _world.Step(4, 0.1f);
  EXPECT_EQ(shown(), (std::vector<std::string>{"Level", "Quit"}));
  _world.Step(40, 0.1f);
  EXPECT_TRUE(shown().empty());
}

TEST_F(WidgetsTest, APartIsExplainedWhileItIsHeld) {
  Engine::Button& button = *Add<ButtonWithHint>("Screen").Button;
  int taps = 0;
  button.Owner().Get<TooltipTrigger>()->Tapped.Add([&taps] { taps++; });
  Engine::Tap(button);
  EXPECT_EQ(taps, 1);

  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(_world);
  input.Press(button.Rect().WorldRectangle().Centre());
  _world.Step();
  EXPECT_FALSE(TooltipManager::IsTooltipShown());
  _world.Step(3, 0.1f);
  EXPECT_TRUE(TooltipManager::IsTooltipShown());
  input.Release();
  EXPECT_FALSE(TooltipManager::IsTooltipShown());
  EXPECT_EQ(taps, 1);

  Tooltip::Show(button, "Shield", "Takes half of the damage.");
  Tooltip::Show(button, "", "Takes half of the damage.");
  _world.Step();
  EXPECT_EQ(_world.FindAll<Tooltip>().size(), 1u);
  input.Press(input.Position());
  EXPECT_TRUE(TooltipManager::IsTooltipShown()) << "he has tapped twice what it explains";
  input.Release();
  Engine::Tap(Engine::Vector2{5, 5});
  EXPECT_FALSE(TooltipManager::IsTooltipShown()) << "the next touch closes it";
}

// --- Carousels

TEST_F(WidgetsTest, ACarouselMovesOnUnlessAPopupIsOpen) {
  Carousel& carousel = Add<Carousel>("Offers");
  std::vector<Engine::SceneObject*> items;
  for (const char* name : {"One", "Two", "Three"}) {
    items.push_back(&_world.AddObject(name));
    Engine::RectOf(*items.back());
    carousel.AddItem(*items.back());
  }
  const auto step = [this](float seconds) { _world.Step(static_cast<int>(seconds * 10), 0.1f); };
  step(3.3f);
  EXPECT_EQ(carousel.CurrentIndex(), 1);
  EXPECT_FALSE(items[0]->IsActive());
  EXPECT_TRUE(items[1]->IsActive());

  Engine::Tap(*carousel.Owner().FindChild("_prevButton")->Get<Engine::Button>());
  step(1);
  EXPECT_EQ(carousel.CurrentIndex(), 0);
  step(3);
  EXPECT_EQ(carousel.CurrentIndex(), 0) << "what the player chose stays longer";
  DefinePopup<PopupInfo>(_world);
  auto& popups = _world.AddObject("Popups").Add<PopupManager>();
  popups.Show(PopupInfo::POPUP_ID);
  step(10);
  EXPECT_EQ(carousel.CurrentIndex(), 0);
  carousel.Owner().SetActive(false);
  popups.CloseAllPopup();
  carousel.Owner().SetActive(true);
  step(6);
  EXPECT_EQ(carousel.CurrentIndex(), 1) << "also when the player has been elsewhere meanwhile";
  carousel.ShowItem(0);

  for (int i = 0; i < 2; i++) carousel.SlideNext();
  step(2);
  EXPECT_EQ(carousel.CurrentIndex(), 2) << "also when he taps more quickly than it moves";
  carousel.ShowItem(0);

  carousel.QueueRemoveItem(*items[0]);
  carousel.QueueRemoveItem(*items[1]);
  carousel.SlideNext();
  step(1);
  EXPECT_EQ(carousel.GetItemCount(), 2) << "the one that is shown stays";
  carousel.SlideNext();
  step(1);
  EXPECT_EQ(carousel.GetItemCount(), 1);
  EXPECT_TRUE(items[2]->IsActive());
  EXPECT_FALSE(carousel.Owner().FindChild("_nextButton")->IsActive());
}

TEST_F(WidgetsTest, TheBulletsOfACarouselLeadToItsItems) {
  Carousel& carousel = Add<Carousel>("Panels");
  carousel.Cycles = false;
  for (const char* name : {"One", "Two", "Three"}) {
    Engine::SceneObject& item = _world.AddObject(name);
    Engine::RectOf(item);
    carousel.AddItem(item);
  }
  _world.Step(2, 0.1f);
  const auto counter = carousel.Owner().FindChild("_itemCounterText")->Get<Engine::Text>();
  const auto tap = [&](size_t bullet) {
    const Engine::PlacedCharacter& character = counter->Shown().Characters[bullet * 2];
    const Engine::Rectangle area = counter->Rect().WorldRectangle();
    Engine::Tap(Engine::Vector2{area.X + character.X + character.Width / 2, area.Centre().Y});
    _world.Step(10, 0.1f);
    return carousel.CurrentIndex();
  };
  EXPECT_EQ(tap(2), 2);
  EXPECT_EQ(tap(0), 0);
  EXPECT_EQ(tap(1), 1);
}

// Who asks what something does doesn't choose it.
TEST_F(WidgetsTest, ALongPressIsNoTapAlsoWhenTheFingerSlips) {
  auto& card = Add<HoldEventTrigger>("Card");
  card.Owner().Add<Engine::Image>();
  int taps = 0;
  card.Tapped.Add([&taps] { taps++; });
  card.Held.Add([] {});
  auto& input = Engine::InterfaceInput::Of(_world);
  const Engine::Vector2 place = Engine::RectOf(card).WorldRectangle().Centre();
  const auto press = [&](int frames) {
    input.Press(place);
    input.MoveTo(place + Engine::Vector2(30, 0));
    _world.Step(frames, 0.1f);
    input.Release();
    return taps;
  };
  EXPECT_EQ(press(1), 1);
  EXPECT_EQ(press(10), 1);
}

// --- Tabs and folding sections

enum class BookTab { Creatures, Places };

class BookScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_creatureTab", Creatures);
    fields("_placeTab", Places);
    fields("_creaturePage", CreaturePage);
    fields("_section", Section);
    fields("_tabs", Tabs, Engine::OnSameObject{});
  }
  void ArrangeTemplate() override {
    Tabs->AddTab(BookTab::Creatures, *Creatures, CreaturePage);
    Tabs->AddTab(BookTab::Places, *Places);
  }
  Engine::Ref<Engine::Toggle> Creatures, Places;
  Engine::Ref<Engine::SceneObject> CreaturePage;
  Engine::Ref<CollapsableMenu> Section;
  Engine::Ref<TabGroup<BookTab>> Tabs;
};

TEST_F(WidgetsTest, ADeclinedTabChangeLightsTheOldTabAgain) {
  BookScreen& screen = Add<BookScreen>("Screen");
  std::vector<BookTab> selected;
  screen.Tabs->Selected.Add([&selected](BookTab tab) { selected.push_back(tab); });
  screen.Tabs->MaySelect = [](BookTab) { return false; };
  Engine::Tap(*screen.Places);
  EXPECT_TRUE(screen.Creatures->IsOn());
  EXPECT_FALSE(screen.Places->IsOn());
  EXPECT_TRUE(screen.CreaturePage->IsActive());
  EXPECT_TRUE(selected.empty());

  screen.Tabs->Select(BookTab::Places);  // the player has confirmed it
  EXPECT_FALSE(screen.CreaturePage->IsActive());
  Engine::Tap(*screen.Places);
  EXPECT_TRUE(screen.Places->IsOn()) << "a second tap changes nothing";
  EXPECT_EQ(selected, std::vector<BookTab>{BookTab::Places});
}

TEST_F(WidgetsTest, ASectionFoldsAndUnfolds) {
  CollapsableMenu& section = *Add<BookScreen>("Screen").Section;
  for (int i = 0; i < 3; i++) Engine::Instantiate(Engine::Template<ButtonWithHint>(), &section.Content());
  _world.Step();
  const Engine::RectTransform& zone = Engine::RectOf(*section.Content().Parent());
  const float full = zone.Height();
  EXPECT_GT(full, 30);
  const auto button = section.Owner().FindChild("_collapseButton")->Get<Engine::Button>();
  Engine::Tap(*button);
  _world.Step(10, 0.1f);
  EXPECT_FALSE(zone.Owner().IsActive());
  Engine::Tap(*button);
  _world.Step(10, 0.1f);
  EXPECT_EQ(zone.Height(), full);
}

// --- Movements

TEST_F(WidgetsTest, ANumberRunsUpOnlyWhenTheSameThingHasGrown) {
  Engine::Text& owner = Add<Engine::Text>("Points");
  RunningNumber number;
  int64_t shown = -1;
  const auto show = [&](int64_t thing, int64_t value) {
    number.Show(owner, thing, value, [&shown](int64_t now) { shown = now; });
  };
  show(1, 100);
  EXPECT_EQ(shown, 100) << "nobody knew it before";
  show(1, 300);
  EXPECT_EQ(shown, 100);
  _world.Step(5, 0.1f);
  EXPECT_GT(shown, 100);
  EXPECT_LT(shown, 300);
  show(1, 300);  // told again, it doesn't begin anew
  _world.Step(7, 0.1f);
  EXPECT_EQ(shown, 300);
  show(2, 900);
  EXPECT_EQ(shown, 900) << "another one";
  show(2, 50);
  EXPECT_EQ(shown, 50);
}

TEST_F(WidgetsTest, RowsThatTurnInStandUprightWhenTheirListGoes) {
  Engine::Text& list = Add<Engine::Text>("List");
  Engine::SceneObject& row = list.Owner().AddChild("Row");
  Engine::RectOf(row);
  TurnIn(list, {&row});
  const auto group = row.Get<Engine::CanvasGroup>();
  ASSERT_TRUE(group);
  EXPECT_EQ(group->Alpha, 0);
  list.Owner().SetActive(false);
  _world.Step(2, 0.1f);
  EXPECT_EQ(group->Alpha, 1);
  EXPECT_NEAR(row.LocalRotation.X, 0, 0.001f);
}

// --- Typing

TEST_F(WidgetsTest, ATextIsTypedLetterByLetter) {
  TextTeletype& dialog = Add<TextTeletype>("Dialog");
  int ends = 0;
  EventDelegate::TypingTextEnded.Add([&ends] { ends++; });
  dialog.TypingSpeedByCharacterInSeconds = 0.09f;
  const auto visible = [&dialog] {
    const auto text = dialog.Owner().Get<Engine::Text>();
    int count = 0;
    for (int i = 0; i < text->CharacterCount(); i++) count += text->CharacterColour(i).A > 0;
    return count;
  };
  dialog.StartTypingText("Hi <b>you</b>");
  EXPECT_EQ(visible(), 1);
  _world.Step(0.1f);
  EXPECT_EQ(visible(), 3) << "with the blank";
  _world.Step(10, 0.1f);
  EXPECT_EQ(visible(), 6);
  EXPECT_EQ(ends, 1);
  dialog.StartTypingText("Hi you");
  dialog.Skip();
  EXPECT_EQ(visible(), 6);
  dialog.Skip();
  EXPECT_EQ(ends, 2);
}

TEST_F(WidgetsTest, OfTwoPicturesTheOneThatWasAskedForLastIsShown) {
  _world.AddObject("Bundles").Add<AssetBundleManager>();
  _world.AddObject("Downloads").Add<CdnAssetDownloader>();
  auto& picture = Add<PreviewImageLoader>("_picture");
  picture.LoadFromCdn("mail/former.png");
  picture.LoadImageFromBundle({"global", "coins.png"});
  const auto former = Engine::New<Engine::Sprite>("former");
  EventDelegate::FireOnAssetLoaded(true, CdnAssetDownloader::FileNameOf("mail/former.png"), former);
  EXPECT_NE(picture.Owner().Get<Engine::Image>()->Sprite, former);
}

}  // namespace
}  // namespace Zal
