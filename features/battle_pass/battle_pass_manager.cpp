#include "features/battle_pass/battle_pass_manager.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/reports/reports.h"
#include "base/values/units_of_time.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "core/params/callback.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/battle_pass_config.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/battle_pass/pass_arrival.h"
#include "features/battle_pass/pass_progress_tip.h"
#include "features/battle_pass/popup_battle_pass.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "features/live_events/live_events.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/unlocks/free_screen.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/purchases/purchase.h"
#include "ui/popups/announcements/popup_start_end_feature.h"
#include "ui/popups/once_read.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/timer.h"

namespace Zal {

namespace {

std::string KeyOfInvitation() { return OwnKey("TimestampBattlePassPremiumUpsell"); }

// The first step may be a gift.
bool HasTakenPart(const BattlePassEvent& season) {
  const BattlePassSave& save = BattlePassManager::Save();
  return save.CurrentStepIndex > (season.SkipFirstStep ? 1 : 0) || save.Experience > 0 ||
         save.PlayerOwnsPass || !save.FreeRewardsCollected.empty();
}

// The popup that announces seasons is there for others, too.
struct SeasonAnnouncement {
  bool IsOpen = false;
};
SeasonAnnouncement& Announcement() { return Engine::World::Current().Get<SeasonAnnouncement>(); }

void ShowPass() {
  if (!BattlePassManager::Season()) return;
  PopupManager::Instance().Show(PopupBattlePass::POPUP_ID);
  EventDelegate::FireClickBattlePassButtonHandler();
}

// The time is left out when it is over. The server hears of it once the player has read it.
void Announce(const BattlePassEvent& season, std::string_view title, const std::string& body,
              int64_t timeLeft, std::function<void()> remember) {
  using Popup = PopupStartEndFeature;
  const auto config = GetConfiguration<BattlePassConfig>();
  const auto parameters = New<Parameters>();
  parameters->addParam(Popup::TITLE, Localize(title, {Localize(season.SeasonNameLoc)}));
  parameters->addParam(Popup::BODY, Localize(body));
  parameters->addParam(Popup::IMAGE_PATH, season.ThemeImageCDNPath);
  if (timeLeft > 0) parameters->addParam(Popup::TIMER, timeLeft);
  parameters->addParam(Popup::ACTION, Localize("IDS_PASS_GO_TO"));
  parameters->addParam(Popup::ACTION_CALLBACK, &ShowPass);
  const bool isLate =
      season.IsOver() || season.IsEndingSoon(config ? config->EndingSoonTimerBeforeGracePeriod : 0);
  if (isLate && BattlePassManager::HasPassToBuy()) {
    const char* const pass =
        BattlePassManager::Save().PlayerOwnsPass ? "IDS_PASS_GRAND_PREMIUM" : "IDS_PASS_PREMIUM";
    parameters->addParam(Popup::ACTION_2, Localize("IDS_PASS_UPGRADE", {Localize(pass)}));
    parameters->addParam(Popup::ACTION_2_CALLBACK, [] {
      PopupPassTracks::OpenFrom(PassPurchaseSource::BattlePassUI,
                                {TrackingContextType::BattlePass, TrackingSubContextType::OutroPopup});
    });
  }
  Announcement().IsOpen = true;
  PopupManager::Instance().Show(Popup::POPUP_ID, parameters);
  OnceRead(Popup::POPUP_ID, std::move(remember));
}

void OnPurchaseDone(const Ptr<Parameters>& purchase) {
  const auto season = BattlePassManager::Season();
  const auto guid = purchase->getParam(PurchaseParameters::STORE_ITEM_ID);
  const auto isIt = [&guid](const Ptr<StoreItemObject>& product) {
    return product && product->ItemId == guid;
  };
  const bool isPremium = season && isIt(season->BattlePassProduct);
  const bool isGrand =
      season && (isIt(season->GrandPremiumPassProduct) || isIt(season->DiscountGrandPremiumProduct));
  if (!isPremium && !isGrand) return;
  Ask(GetBattlePassSave_Request()).Forget();
  const bool isBought = purchase->getParam(PurchaseParameters::ERROR_CODE) == ErrorStore::None;
  if (isPremium) {
    EventDelegate::FireBuyBattlePassEvent(isBought);
  } else {
    EventDelegate::FireBuyGrandPremiumBattlePassEvent(isBought);
  }
}

}  // namespace

EnumerationNames NamesOf(PassPurchaseSource) {
  static constexpr auto NAMES = NumberedNames("None", "BattlePassUI", "ExpeditionDroneUpsell", "Xsolla");
  return NAMES;
}

PassPurchaseSource& BattlePassManager::PurchaseSource() {
  struct LastPlace {
    PassPurchaseSource Source{};
  };
  return Engine::World::Current().Get<LastPlace>().Source;
}

Ptr<BattlePassEvent> BattlePassManager::Season() {
  const bool isUnlocked =
      UnlockManager::IsValid() && UnlockManager::Instance().IsUnlocked(Unlockable::BattlePass);
  const auto season = isUnlocked ? LiveEvents<BattlePassEvent>::Current() : nullptr;
  return season && season->IsOver() && !HasTakenPart(*season) ? nullptr : season;
}

bool BattlePassManager::IsGainingExperience() {
  const auto season = Season();
  return season && !season->IsOver();
}

bool BattlePassManager::HasPassToBuy() {
  const auto season = Season();
  return season && !Save().PlayerOwnsGrandPremiumPass && !(season->IsOver() && Save().PlayerOwnsPass);
}

void BattlePassManager::CountDown(Timer& timer, const BattlePassEvent& season) {
  const bool isOver = season.IsOver();
  timer.SetPreTextLocId(isOver ? "IDS_PASS_GRACE_LEFT" : "IDS_PASS_TIME_LEFT");
  timer.NetTimer.SetEndIn(
      isOver ? season.GetPassRemainingMilliseconds() : season.GetPassRemainingMillisecondsBeforeGracePeriod(),
      TimeUnit::Millisecond);
  timer.StartTimer();
}

void BattlePassManager::WhenSeasonEnds(Engine::Listeners& listeners, std::function<void()> call) {
  const auto idOfSeason = [] {
    const auto season = Season();
    return season ? season->TrackingId : "";
  };
  LiveEvents<BattlePassEvent>::Follow(listeners, [=, call = std::move(call), present = idOfSeason()] {
    if (idOfSeason() != present) call();
  });
}

BattlePassSave& BattlePassManager::Save() { return PlayerSave::Instance().Get<BattlePassSave>(); }

void BattlePassManager::Replace(const std::optional<BattlePassSave>& save) {
  if (!save) return;
  const bool mayBuySlot = PlayerSave::Instance().Has<BattlePassSave>() && !Save().OwnsTrack(PassTrack::Paid);
  PlayerSave::Instance().Set(*save);
  // The pass brings another place for expeditions.
  if (mayBuySlot && save->OwnsTrack(PassTrack::Paid)) {
    const auto source = std::exchange(PurchaseSource(), PassPurchaseSource::None);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::UnlockExpeditionDroneBpSlot,
                                 {{"unlock_source", std::string(NamesOf(source)[size_t(source)].Name)}},
                                 ServiceKind::AV2);
  }
  EventDelegate::FireBattlePassUpdatedEvent(New<BattlePassSave>(Save()));
}

void BattlePassManager::OpenPass() {
  // From there he goes on.
  if (!Season() || TellOfSeason()) return;
  ShowPass();
}

// --- News of the season

bool BattlePassManager::TellOfSeason() {
  const auto season = Season();
  const auto config = GetConfiguration<BattlePassConfig>();
  if (!season || !season->IsValid() || !config) return false;
  BattlePassSave& save = Save();
  const int64_t now = RunningGame::Current().ServerTime();
  const int64_t left = season->GetPassRemainingMillisecondsBeforeGracePeriod();
  if (season->IsOver()) {
    if (save.EndPopSeenTimestamp + config->EndPopupCooldown * Orvex::MS_PER_HOUR >= now) return false;
    save.EndPopSeenTimestamp = now;  // once, however long the server takes
    SetEndPopupSeenTimestamp_Request seen;
    seen.EndPopupSeenTimestamp = now;
    Announce(*season, "IDS_PASS_POPUP_OUTRO_TITLE", "IDS_PASS_POPUP_OUTRO_DESC",
             season->GetPassRemainingMilliseconds(), [seen] { Ask(seen).Forget(); });
  } else if (season->IsEndingSoon(config->EndingSoonTimerBeforeGracePeriod)) {
    if (save.HasSeenEndingSoonPopup) return false;
    save.HasSeenEndingSoonPopup = true;
    Announce(*season, "IDS_PASS_POPUP_GRACE_TITLE", "IDS_PASS_POPUP_GRACE_DESC", left,
             [] { Ask(SetHasSeenEndingSoonPopup_Request()).Forget(); });
  } else {
    if (save.HasSeenIntroPopup) return false;
    save.HasSeenIntroPopup = true;
    Announce(*season, "IDS_PASS_POPUP_INTRO_TITLE", season->PassDescriptionLoc, left,
             [] { Ask(SetHasSeenIntroPopup_Request()).Forget(); });
  }
  return true;
}

Engine::Routine BattlePassManager::WaitAndTellOfSeason() {
  co_await WaitForFreeScreen(FIRST_LOOK, &IsMapFree);
  TellOfSeason();
}

// --- Its life

void BattlePassManager::OnEnabled() {
  LiveEvents<BattlePassEvent>::Follow(_listeners, [this] { Start(ChangeSeason()); });
  _listeners.Add(EventDelegate::OnBattlePassSaveUpdatedEvent,
                 [](const Ptr<BattlePassSave>&) { RefreshBadges(); });
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [](auto) {
    if (PlayerSave::Instance().Has<BattlePassSave>()) Save().RefreshPerks();
  });
  _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable feature) {
    if (feature == Unlockable::BattlePass) Ask(GetBattlePassSave_Request()).Forget();
  });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, &OnPurchaseDone);
  _listeners.Add(EventDelegate::StartEndPopupClosedEvent, [] {
    if (std::exchange(Announcement().IsOpen, false)) EventDelegate::FireBattlePassStartEndPopupClosed();
  });
  _listeners.Add(EventDelegate::BattlePassXpClaimedFromMission,
                 [this](const Ptr<RewardBattlePassXp>&) { OnExperienceGained(); });
  _listeners.Add(EventDelegate::BattlePassCollectStartEvent, [this] { Start(ShowArrival()); });
}

// The server closes the old season and begins the new one. What the player had left of the old one is his by then.
Engine::Routine BattlePassManager::ChangeSeason() {
  co_await Ask(SetupBattlePass_Request());
  co_await PopupMissedRewards::OpenWhenFree();
}

// Rewards often bring points several times at once.
void BattlePassManager::OnExperienceGained() {
  _hasGainedMore = true;
  if (!std::exchange(_isTelling, true)) Start(TellProgress());
}

Engine::Routine BattlePassManager::TellProgress() {
  const BattlePassSave former = Save();
  // The server has counted the points already.
  while (std::exchange(_hasGainedMore, false)) {
    const auto answer = co_await Ask(GetBattlePassSave_Request());
    while (RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting())
      co_await Engine::NextFrame();
  }
  _isTelling = false;
  // The pass itself shows it better, unless he looks at its missions.
  const bool isPassShown =
      PopupManager::Instance().IsPopupOpen(PopupBattlePass::POPUP_ID) &&
      Navigation_Persistent_Datas::Instance().BattlePassTabToOpen != BattlePassTab::Mission;
  if (IsGainingExperience() && !isPassShown) PassProgressTip::Show(Owner(), former);
}

// Whoever has sent the card waits for it.
Engine::Routine BattlePassManager::ShowArrival() {
  co_await ShowPassArrival(GetWorld());
  EventDelegate::FireBattlePassCollectFinishEvent();
}

void BattlePassManager::RefreshBadges() {
  const auto season = Season();
  if (!season) return;
  const BattlePassSave& save = Save();
  for (int32_t step = 0; step < season->GetStepCount(); step++) {
    for (const PassTrack track : {PassTrack::Free, PassTrack::Paid}) {
      const std::string id = (track == PassTrack::Free ? "free" : "paid") + std::to_string(step);
      CallToActionHelper::RemoveBattlePassRewardCTA(id);
      if (save.CanCollect(*season, step, track)) CallToActionHelper::DispatchBattlePassRewardToCollect(id);
    }
  }
  if (save.LastStepSeen == 0) CallToActionHelper::DispatchNewBattlePass(season->TrackingId);
  ShowInvitation();
}

// --- The badge on what the paid track costs

void BattlePassManager::ShowInvitation() {
  const auto config = GetConfiguration<BattlePassConfig>();
  const int64_t seen = LocalDataManager::Instance().LoadLongEntry(KeyOfInvitation(), 0);
  const bool isDue =
      IsGainingExperience() && !Save().PlayerOwnsGrandPremiumPass && config &&
      NetworkTimer::GetServerTime() > seen + config->PremiumPassCTACooldown * Orvex::MS_PER_HOUR;
  if (isDue) {
    CallToActionHelper::DispatchPremiumPassAvailable();
  } else {
    CallToActionHelper::RemovePremiumPassAvailableCTA();
  }
}

void BattlePassManager::OnInvitationSeen() {
  CallToActionHelper::RemovePremiumPassAvailableCTA();
  LocalDataManager::Instance().SaveSingleEntry(KeyOfInvitation(), NetworkTimer::GetServerTime());
}

void BattlePassManager::ForgetInvitation() {
  LocalDataManager::Instance().DeleteStoredEntry(KeyOfInvitation());
}

}  // namespace Zal
