#include "features/battle_pass/popup_battle_pass.h"

#include <ranges>

#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/events/perk_data.h"
#include "engine/interface/scroll_view.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/popup_pass_steps.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "features/live_events/live_events.h"
#include "features/missions/mission_v2_manager.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

namespace {

// What members get more.
Ptr<BattlePassBonusExperiencePerkData> MembersPerk() {
  const auto config = GetConfiguration<BattlePassConfig>();
  return config ? config->BonusXpPerk.GetNoWarning() : nullptr;
}

}  // namespace

void PopupBattlePass::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_passTab", _passTab);
  fields("_missionsTab", _missionsTab);
  fields("_passBadge", _passBadge);
  fields("_missionsBadge", _missionsBadge);
  fields("_premiumBadge", _premiumBadge);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_timerText", _timerText);
  fields("_banner", _banner);
  fields("_tracks", _tracks);
  fields("_steps", _steps);
  fields("_missions", _missions);
  fields("_unlockButton", _unlockButton);
  fields("_premiumButton", _premiumButton);
  fields("_vipButton", _vipButton);
  fields("_upButton", _upButton);
  fields("_downButton", _downButton);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

void PopupBattlePass::ArrangeTemplate() {
  // Out of the way as soon as he looks through the steps.
  for (Engine::SceneObject* const part : {&_banner->Owner(), &_tracks->Owner()})
    part->SetParent(_steps.Get(), Engine::KeepPlace::Local);
  PutAmongSteps(*_unlockButton, *_steps);
  _vipButton->Owner().SetParent(&_banner->Owner(), Engine::KeepPlace::Local);
  PutPart(_vipButton->Owner(), {320, 100}, {200, 64});
  _missions->CollectAllButton->Owner().SetParent(_premiumButton->Owner().Parent(), Engine::KeepPlace::Local);
  _tabs->AddTab(BattlePassTab::BattlePass, *_passTab, _steps);
  _tabs->AddTab(BattlePassTab::Mission, *_missionsTab, _missions->Owner());
  _passBadge->PutOn(*_passTab, {CallToActionId::BattlePassReward});
  _missionsBadge->PutOn(*_missionsTab, {CallToActionId::MissionV2Tab});
  _premiumBadge->PutOn(*_premiumButton, {CallToActionId::BattlePassPaidTrack});
}

void PopupBattlePass::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(std::string(POPUP_ID));
  CallToActionHelper::RemoveNewBattlePassCTA();
  CloseOnClick(_closeButton);
  _listeners.Add(_infoButton->Clicked, this, &PopupBattlePass::Explain);
  _listeners.Add(_unlockButton->Clicked, &PopupPassSteps::Open);
  _listeners.Add(_unlockButton->NotInteractableOnClick,
                 [] { ToasterNotificationCenter::Instance().Post("IDS_PASS_CANNOT_PURCHASE_BONUS_NODES"); });
  _listeners.Add(_premiumButton->Clicked, &PopupPassTracks::Open);
  for (const auto& button : {_upButton, _downButton}) {
    _listeners.Add(button->Clicked, [this, button] {
      if (const auto step = _shortcuts.StepAt(*button)) GoToStep(*step);
    });
  }
  _listeners.Add(_banner->Tapped, this, &PopupBattlePass::GoToStep);
  _shortcuts.Hide();
  _shortcuts.TreasureOf = [this](int32_t step) { return PassStepRow::TreasureOf(*_season, step); };
  _listeners.Add(_vipButton->Clicked, [] {
    PopupVipSubscription::Open(
        {.Leads = MembershipPerk::BattlePass,
         .Context = TrackingContextType::BattlePass,
         .WhenDeclined = {{TrackingContextType::Geoloc, TrackingSubContextType::GeolocationRadar}}});
  });
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [this](auto) { Refresh(); });
  _listeners.Add(EventDelegate::OnBattlePassSaveUpdatedEvent, [this](const auto&) {
    const BattlePassSave& save = BattlePassManager::Save();
    const int32_t former = save.LastStepSeen;
    Refresh();
    // He may have bought several at once: the one that he has come to now is shown.
    if (save.LastStepSeen > former) GoToStep(std::min(save.CurrentStepIndex, int32_t(_rows.Count()) - 1));
  });
  _listeners.Add(EventDelegate::RewardCollectFinished, this, &PopupBattlePass::GoToNextReward);
  _listeners.Add(_timerText->Callback, this, &PopupBattlePass::ShowSeason);
  LiveEvents<BattlePassEvent>::Follow(_listeners, [this] { ShowSeason(); });
  _listeners.Add(_tabs->Selected, [this](BattlePassTab tab) {
    Navigation_Persistent_Datas::Instance().BattlePassTabToOpen = tab;
    Refresh();
    // Each begins at its top.
    if (const auto view = _steps->GetAbove<Engine::ScrollView>()) view->SetVerticalPosition(1);
  });
  ShowSeason();
  ShowTabs();
}

void PopupBattlePass::Explain() {
  std::string text = Localize("IDS_PASS_HOW");
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  if (const auto perk = MembersPerk())
    text += "\n\n" +
            Localize(isMember ? "IDS_PASS_BONUS_ACTIVE" : "IDS_PASS_VIP", {perk->GetLocalizedDescription()});
  Tooltip::Show(*_infoButton, Localize("IDS_PASS"), text);
}

void PopupBattlePass::OnDisabled() { EventDelegate::OnShowBottomHud(std::string(POPUP_ID)); }

// It opens where there is something to collect or to see, or else where he was last.
void PopupBattlePass::ShowTabs() {
  const bool hasMissions = MissionV2Manager::IsMissionActive();
  _passTab->Owner().SetActive(hasMissions && _season);
  _missionsTab->Owner().SetActive(hasMissions);
  SetLabel(*_passTab, Localize("IDS_PASS"));
  SetLabel(*_missionsTab, Localize("IDS_MISSIONS"));
  const bool hasReward = _season && BattlePassManager::Save().FirstToCollect(*_season);
  BattlePassTab& tab = Navigation_Persistent_Datas::Instance().BattlePassTabToOpen;
  if (!hasMissions || hasReward)
    tab = BattlePassTab::BattlePass;
  else if (!_season || CallToActionHelper::HasUnread(CallToActionId::MissionV2Tab))
    tab = BattlePassTab::Mission;
  if (tab != BattlePassTab::None) _tabs->Select(BattlePassTab(tab));
}

// --- The season

void PopupBattlePass::ShowSeason() {
  const auto season = BattlePassManager::Season();
  if (!season) return OnSeasonGone();
  if (_season != season) {
    _season = season;
    _passTab->Owner().SetActive(MissionV2Manager::IsMissionActive());
    _timerText->Owner().SetActive(true);
    _title->SetText(Localize(season->SeasonNameLoc));
    _rows.Show(std::views::iota(0, season->GetStepCount()),
               [](PassStepRow& row, int32_t step) { row.Show(step); });
  }
  BattlePassManager::CountDown(*_timerText, *season);
  Refresh();
}

// He can go on with his missions.
void PopupBattlePass::OnSeasonGone() {
  if (_season) EventDelegate::FireBattlePassExpiredEvent();
  if (!MissionV2Manager::IsMissionActive()) return ClosePopup();
  _season = nullptr;
  _title->SetText(Localize("IDS_MISSIONS"));
  _timerText->CountDownTo(nullptr);
  _passTab->Owner().SetActive(false);
  _tabs->Select(BattlePassTab::Mission);
  Refresh();
}

void PopupBattlePass::Refresh() {
  const BattlePassSave& save = BattlePassManager::Save();
  const bool isPass = _season && _tabs->Current() == BattlePassTab::BattlePass;
  // When the season is over, what was reached can still be collected, and a pass bought for it. Steps aren't sold.
  const bool isSelling = isPass && !_season->IsOver();
  const bool hasMoreToBuy =
      isSelling && std::cmp_less(save.CurrentStepIndex, _season->GetPurchasableSteps().size());
  const bool isBonusNext = isSelling && !hasMoreToBuy && save.CurrentStepIndex < _season->GetStepCount();
  const auto price = hasMoreToBuy ? _season->GetUnlockCost(save.CurrentStepIndex) : nullptr;
  SetLabel(*_unlockButton, isBonusNext
                               ? Localize("IDS_PASS_STEP_BONUS", {save.CurrentStepIndex + 1})
                               : Localize("IDS_PASS_NEXT_STEP", {price ? price->GetCostString() : ""}));
  _unlockButton->SetInteractable(!isBonusNext);
  _premiumButton->Owner().SetActive(isPass && BattlePassManager::HasPassToBuy());
  SetLabel(*_premiumButton, Localize(save.PlayerOwnsPass ? "IDS_PASS_GRAND_PREMIUM" : "IDS_PASS_PREMIUM"));
  _vipButton->Owner().SetActive(isSelling && !RunningGame::Current().HasActiveSubscription());
  const auto perk = MembersPerk();
  SetLabel(*_vipButton, "<sprite=vip> +" + InPercent(perk ? perk->PercentageBonus : 0));
  if (!isPass) return;
  _banner->Show(*_season, save);
  PutBefore(hasMoreToBuy || isBonusNext ? &_rows[size_t(save.CurrentStepIndex)].Owner() : nullptr,
            *_unlockButton);
  _missions->CollectAllButton->Owner().SetActive(false);
  for (size_t i = 0; i < _rows.Count(); i++) _rows[i].Refresh(*_season, save);
  if (save.LastStepSeen < save.CurrentStepIndex) Celebrate();
}

void PopupBattlePass::Celebrate() {
  BattlePassSave& save = BattlePassManager::Save();
  // The first step is everybody's.
  if (save.CurrentStepIndex > 1) {
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_PASS_LEVEL_UNLOCKED", {save.CurrentStepIndex - save.LastStepSeen}));
  }
  save.LastStepSeen = save.CurrentStepIndex;  // once, however long the server takes
  SetBattlePassLastStepSeen_Request seen;
  seen.LastStepSeen = save.CurrentStepIndex;
  Ask(seen).Forget();
}

// --- Where he looks

// None when it is in sight.
std::optional<size_t> PopupBattlePass::FindNextReward() const {
  if (!_season || _rows.Count() == 0 || _tabs->Current() != BattlePassTab::BattlePass) return std::nullopt;
  const BattlePassSave& save = BattlePassManager::Save();
  const auto interestOf = [&](int32_t step) { return PassStepRow::InterestOf(*_season, save, step); };
  if (_shortcuts.IsCollectableInSight(_rows, interestOf)) return std::nullopt;
  const int32_t next = save.FirstToCollect(*_season).value_or(save.CurrentStepIndex);
  const size_t shown = std::min(size_t(std::max(next, 0)), _rows.Count() - 1);
  return _shortcuts.IsInSight(_rows[shown]) ? std::nullopt : std::optional(shown);
}

void PopupBattlePass::GoToNextReward() {
  if (const auto next = FindNextReward()) GoToStep(int32_t(*next));
}

void PopupBattlePass::OnFirstFrame() {
  if (const auto view = _steps->GetAbove<Engine::ScrollView>()) _shortcuts.Place(*view);
  GoToNextReward();
}

void PopupBattlePass::OnFrame() {
  constexpr double SECONDS = 0.3;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook) return;
  _nextLook = now + SECONDS;
  if (!_season || _tabs->Current() != BattlePassTab::BattlePass) return _shortcuts.Hide();
  const bool isTreasureShown = _shortcuts.IsInSight(*_banner);
  _shortcuts.Show(_rows, [&](int32_t step) {
    const StepInterest interest = PassStepRow::InterestOf(*_season, BattlePassManager::Save(), step);
    return isTreasureShown && interest == StepInterest::Precious ? StepInterest::None : interest;
  });
}

}  // namespace Zal
