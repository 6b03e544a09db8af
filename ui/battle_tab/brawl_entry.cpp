#include "ui/battle_tab/brawl_entry.h"

#include "commands/framework/command_ids.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "session/player/player_save.h"
#include "ui/battle/brawl/popup_brawl_crest_conversion.h"
#include "ui/battle_tab/full_rewards_warning.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/start_brawl.h"

namespace Zal {

namespace {

void ChooseTeam() {
  const auto brawl = BrawlEventManager::GetEarliestRunningBrawlEvent();
  if (!brawl) return;
  if (PlayerSave::Instance().PlayerStatus->HasSeenBrawlInfoPopup) return StartBrawl(brawl);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::SET_HAS_SEEN_BRAWL_INFO);
  BrawlInitializeStrategy(brawl).OnInfoButtonClicked();
}

void GoOn() { WarnOfFullRewards(&ChooseTeam, "IDS_STILL_WON_CRESTS"); }

}  // namespace

void BrawlEntry::Enter() {
  _conversion.Clear();
  if (!BrawlEventManager::GetEarliestRunningBrawlEvent()) return;
  const auto season = LiveEvents<BrawlCrestConversionEvent>::Current();
  const std::string& former = PlayerSave::Instance().PlayerStatus->BrawlCrestConversionEventId;
  if (!season || season->TrackingId == former) return GoOn();
  _conversion.Add(EventDelegate::BrawlCrestConvertedEvent, this, &BrawlEntry::OnCrestsConverted);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::BRAWL_CREST_CONVERSION);
}

void BrawlEntry::OnCrestsConverted(const Ptr<TypeAmount>& crests, const std::vector<Ptr<Reward>>& rewards) {
  _conversion.Clear();
  if (rewards.empty()) return GoOn();
  using Popup = PopupBrawlCrestConversion;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Popup::DECREASED_CREST, crests);
  parameters->addParam(Popup::INCREASED_COIN, rewards);
  parameters->addParam(Popup::CALL_BACK_ACTION, Popup::Action(&GoOn));
  PopupManager::Instance().Show(Popup::POPUP_ID, parameters);
}

}  // namespace Zal
