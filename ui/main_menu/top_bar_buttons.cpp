#include "ui/main_menu/top_bar_buttons.h"

#include "core/params/parameters.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/painter/theme.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/drone_events.h"
#include "events/friend_events.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "social/gamer_id_provider.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/open_panel.h"
#include "ui/widgets/controls/slider_utils.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.UI.TopBar");

constexpr float HEIGHT = 148, SLIDE_SECONDS = 0.25f;
constexpr float SHOWN = 0, HIDDEN = HEIGHT + 30;
constexpr float MARGIN = 20, EXPERIENCE_WIDTH = 320;

}  // namespace

// --- The template

void TopBarButtons::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("ExpSlider", _experience);
  fields("_playerName", _playerName);
  fields("_nameButton", _nameButton);
  fields("_profileButton", _profileButton);
  fields("_profileBadge", _profileBadge);
  fields("_currenciesContainer", _currenciesContainer);
  fields("_aepsContainer", _aepsContainer);
  fields("_softCashButton", _softCashButton);
  fields("_hardCashButton", _hardCashButton);
  fields("_dartButton", _dartButton);
  fields("_brawlCoinButton", _brawlCoinButton);
  fields("_genericDnaCounter", _genericDnaCounter);
  fields("_aepAttackButton", _aepAttackButton);
  fields("_aepHealthButton", _aepHealthButton);
  fields("_aepSpeedButton", _aepSpeedButton);
}

void TopBarButtons::ArrangeTemplate() {
  Sibling<Engine::Image>().SetAlpha(0);  // touches don't go through the bar
  Engine::RectTransform& bar = Engine::RectOf(*this);
  bar.SetAnchors({0, 1}, {1, 1});
  bar.SetPivot({0.5f, 1});
  bar.SetSizeDelta({0, HEIGHT});
  // Its rounded corners lie beyond the screen.
  _plate->Rect().SetAnchors({0, 0}, {1, 1});
  _plate->Rect().SetOffsetMin({-30, 0});
  _plate->Rect().SetOffsetMax({30, 30});
  ArrangePlayer();
  ArrangeResources();
}

void TopBarButtons::ArrangePlayer() {
  Engine::RectTransform& experience = Engine::RectOf(*_experience);
  experience.SetAnchors({0, 0.5f}, {0, 0.5f});
  experience.SetPivot({0, 0.5f});
  experience.SetAnchoredPosition({MARGIN, 0});
  experience.SetSize({EXPERIENCE_WIDTH, 100});
  auto& colours = _experience->Owner().Add<PlayerLevelSliderUiController>();
  colours.ExpFill = _experience->Owner().FindChild("ExpFill")->Get<Engine::Image>();
  colours.VipColors.ExpFillColor = Engine::Theme::ACCENT;
  _playerName->Rect().SetAnchors({0, 0.5f}, {0, 0.5f});
  _playerName->Rect().SetPivot({0, 0});
  _playerName->Rect().SetAnchoredPosition({MARGIN + 112, -2});
  _playerName->Rect().SetSize({EXPERIENCE_WIDTH - 112, 46});
  _playerName->FontSize = 32;
  _playerName->IsBold = true;
  _playerName->Alignment = Engine::TextAlignment::BottomLeft;
  _playerName->Wraps = false;
  Engine::RectTransform& name = Engine::RectOf(*_nameButton);
  name.SetAnchors({0, 0}, {0, 1});
  name.SetOffsetMin({});
  name.SetOffsetMax({MARGIN + EXPERIENCE_WIDTH, 0});
  _nameButton->Owner().Add<Engine::Image>().SetAlpha(0);
  _playerName->Owner().SetParent(&_nameButton->Owner(), Engine::KeepPlace::Local);
  Engine::RectTransform& level = Engine::RectOf(*_profileButton);
  level.SetAnchors({0, 0}, {0, 1});
  level.SetOffsetMin({});
  level.SetOffsetMax({MARGIN + 100, -24});
  _profileButton->Owner().Add<Engine::Image>().SetAlpha(0);
  _profileButton->Owner().AddChild("Label").Add<Engine::Text>().SetText("");  // the level says enough
  _profileBadge->PutOn(*_profileButton, {CallToActionId::ClaimableAchievement});
  _profileBadge->Anchor = {0, 0};
  _profileBadge->Offset = {34, 22};  // below the level's digits
}

void TopBarButtons::ArrangeResources() {
  _softCashButton->SetResource(SorvelResourceType::Softcash, "Coins");
  _hardCashButton->SetResource(SorvelResourceType::Hardcash, "Gems");
  _dartButton->SetResource(SorvelResourceType::Dart, "Darts");
  _brawlCoinButton->SetResource(SorvelResourceType::BrawlCoins, "Tokens");
  _genericDnaCounter->SetResource(SorvelResourceType::Generic_Dna_Common, "Dna");
  _aepAttackButton->SetResource(SorvelResourceType::AEP_Attack, "Attack");
  _aepHealthButton->SetResource(SorvelResourceType::AEP_Health, "Health");
  _aepSpeedButton->SetResource(SorvelResourceType::AEP_Speed, "Speed");
  for (const auto& container : {_currenciesContainer, _aepsContainer}) {
    container->Owner().Add<Engine::CanvasGroup>();
    auto& ground = container->Owner().Add<Engine::Image>();  // the bar's own is enough
    ground.SetAlpha(0);
    ground.IsRaycastTarget = false;
    container->ChildAlignment = Engine::TextAlignment::Right;
    container->Spacing = 12;
    Engine::RectTransform& place = Engine::RectOf(*container);
    place.SetAnchors({0, 0}, {1, 1});
    place.SetOffsetMin({MARGIN + EXPERIENCE_WIDTH, 0});
    place.SetOffsetMax({-MARGIN, 0});
  }
  const auto putInto = [](const auto& container, auto&&... pills) {
    (pills->Owner().SetParent(&container->Owner(), Engine::KeepPlace::Local), ...);
  };
  putInto(_currenciesContainer, _softCashButton, _hardCashButton, _dartButton, _brawlCoinButton,
          _genericDnaCounter);
  putInto(_aepsContainer, _aepAttackButton, _aepHealthButton, _aepSpeedButton);
  for (const auto& hidden : {_brawlCoinButton, _genericDnaCounter}) hidden->Owner().SetActive(false);
  _aepsContainer->Owner().SetActive(false);
}

// --- Life

void TopBarButtons::OnCreated() {
  _listeners.Add(EventDelegate::ShowTopHud, [this] { SetHidden(false); });
  _listeners.Add(EventDelegate::HideTopHud, [this] { SetHidden(true); });
  _listeners.Add(EventDelegate::ShowTopButtons, [this] { SetButtonsShown(true); });
  _listeners.Add(EventDelegate::HideTopButtons, [this] { SetButtonsShown(false); });
  _listeners.Add(EventDelegate::SetTopBarLayout, this, &TopBarButtons::SetButtonsLayout);
}

// One of many wide letters would end behind the coins, or be too small to read.
void TopBarButtons::ShowName() {
  constexpr float LEAST_SIZE = 0.7f;  // of the usual one
  const GamerInfo me = GamerIdProvider::Instance().MyGamerInfo();
  std::string name = GamerIdProvider::GetPseudoFromGamerId(me.GamerId);
  _playerName->SetText(name);
  while (!name.empty() && _playerName->PreferredSize().X * LEAST_SIZE > _playerName->Rect().Width()) {
    name.pop_back();  // plain letters and digits
    _playerName->SetText(name + "…");
  }
}

void TopBarButtons::OnEnabled() {
  ShowName();
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &TopBarButtons::ShowName);
  const auto openProfile = [] {
    EventDelegate::FireOpenPlayerProfile(Navigation_Persistent_Datas::Instance().PlayerInfoTabToOpen);
  };
  OnTap(_profileButton->Clicked, openProfile);
  OnTap(_nameButton->Clicked, [openProfile] {
    if (RunningGame::Current().IsChild()) return openProfile();  // he keeps the name that he was given
    PopupManager::Instance().Show("PopupGamerIdRenameConfirmation");
  });
  LeadToStore(*_softCashButton, "top_bar_coins", ShopCategory::SoftCash);
  LeadToStore(*_hardCashButton, "top_bar_hardcash", ShopCategory::HardCash);
  LeadToStore(*_dartButton, "top_bar_darts", ShopCategory::Gears);
  LeadToStore(*_brawlCoinButton, "top_bar_brawl_coin", ShopCategory::Brawl);
  for (const auto& button : {_aepAttackButton, _aepHealthButton, _aepSpeedButton}) {
    LeadToStore(*button, "", ShopCategory::AEP);
  }
  if (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen("PopupLobby")) SetHidden(true);
}

// Not while the bar slides away. Whoever hides it may leave no way back from where a tap leads, as the tutorial does.
void TopBarButtons::OnTap(Engine::Event<>& clicked, std::function<void()> act) {
  _listeners.Add(clicked, [this, act = std::move(act)] {
    if (!_isHidden) act();
  });
}

// --- To the store

void TopBarButtons::LeadToStore(CurrencyPill& pill, const char* entryPointName, ShopCategory category) {
  const auto leave = [entryPointName, category] { GoToStore(entryPointName, category); };
  OnTap(pill.Clicked(), [leave, category] {
    if (category == ShopCategory::AEP && !DataManager::Instance().CanUnlock(Unlockable::AEPs)) return;
    const bool isCash = category == ShopCategory::SoftCash || category == ShopCategory::HardCash;
    if (!isCash || !UnfinishedWork::AsksFirst(Always(leave))) leave();
  });
}

void TopBarButtons::GoToStore(const std::string& entryPointName, ShopCategory category) {
  OpenPanel::CloseAll();
  EventDelegate::FireBattlePassPopupClose();
  EventDelegate::FireClosePopupPrestigeTrack();
  EventDelegate::FireForceClosePopupStatDistribution();
  EventDelegate::FireForceCloseEdPopupsEvent();
  EventDelegate::FireClosePopupFtciOfferEvent();
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::STORE_INDEX, entryPointName);
  EventDelegate::OnScrollShop(category);
}

// --- What it counts

void TopBarButtons::SetButtonsLayout(TopBarLayout layout, const Engine::Ptr<CreatureStaticData>& creature) {
  constexpr const char* NAMES[] = {"Currencies", "AEPs", "BrawlCurrencies", "GenericDnas"};
  const auto index = static_cast<size_t>(layout);
  if (index >= std::size(NAMES)) return;
  Logger.LogTrace(Orvex::Format("Setting new top bar layout: {0}", NAMES[index]));
  const bool showsBoosts = layout == TopBarLayout::AEPs;
  _currenciesContainer->Owner().SetActive(!showsBoosts);
  _aepsContainer->Owner().SetActive(showsBoosts);
  if (!showsBoosts) {
    _dartButton->Owner().SetActive(layout == TopBarLayout::Currencies);
    _brawlCoinButton->Owner().SetActive(layout == TopBarLayout::BrawlCurrencies);
  }
  if (layout != TopBarLayout::GenericDnas) {
    _genericDnaCounter->Owner().SetActive(false);
  } else if (creature && PlayerSave::Instance().GetCreature(*creature)) {
    ShowGenericDna(*creature);
  }
}

// That of the creature's rarity.
void TopBarButtons::ShowGenericDna(const CreatureStaticData& creature) {
  const Engine::Ptr<RarityStaticData> rarity = creature.Rarity();
  _genericDnaCounter->Owner().SetActive(false);
  for (const auto& dna : DataManager::Instance().GetResources<GenericDNAResourceData>()) {
    if (!rarity || !dna->Rarity() || dna->Rarity()->OrderingPriority != rarity->OrderingPriority) continue;
    _genericDnaCounter->Amount().SetResourceTypeData(dna);
    _genericDnaCounter->Owner().SetActive(true);
  }
}

// --- Hiding

void TopBarButtons::SetHidden(bool isHidden) {
  if (!Owner().IsActive() || _isHidden == isHidden) return;
  _isHidden = isHidden;
  _slide.Stop();
  Engine::RectTransform& bar = Engine::RectOf(*this);
  const float start = bar.AnchoredPosition().Y, end = isHidden ? HIDDEN : SHOWN;
  _slide = Start(Animate(SLIDE_SECONDS, &Easing::QuadEaseOut, [&bar, start, end](float progress) {
    bar.SetAnchoredY(start + (end - start) * progress);
  }));
}

void TopBarButtons::SetButtonsShown(bool areShown) {
  for (const auto& container : {_currenciesContainer, _aepsContainer})
    container->Owner().Get<Engine::CanvasGroup>()->Alpha = areShown ? 1 : 0;
}

}  // namespace Zal
