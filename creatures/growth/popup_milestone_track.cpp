#include "creatures/growth/popup_milestone_track.h"

#include "commands/roster/creature_tracks.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/logging/log_handler.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/up_sale.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/purchase_cover.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.CharacterSheet.Milestone");

constexpr Key<std::string> CREATURE_ID = "cid";  // the species' GUID
constexpr Key<int32_t> FIRST_SEEN = "mif";
constexpr float TIME_FOR_BOUGHT_MILESTONE = 2;  // seconds, before the next one comes into view

const char* KeyOf(MilestoneState state) {
  switch (state) {
    case MilestoneState::AVAILABLE:
      return "IDS_MILESTONE_OWNED";
    case MilestoneState::UNLOCKED:
      return "IDS_MILESTONE_NEXT";
    case MilestoneState::CREATURELEVEL_LOCKED:
      return "IDS_EVOLVE_TO_CLAIM";
    default:
      return "IDS_MILESTONE_LATER";
  }
}

LockedDetails DetailsOf(const CreatureMilestoneData& track, size_t step, const Creature& creature) {
  return track.GetLockedDetails(static_cast<int32_t>(step), creature.MilestoneLevel, creature.Level);
}

}  // namespace

PopupMilestoneTrack::PopupMilestoneTrack() : TrackPopup("milestone track", PopupGrowthInfo::OMEGA_ID) {}

void PopupMilestoneTrack::OpenFor(const Creature& creature, std::optional<int32_t> milestone) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CREATURE_ID, creature.CreatureDataId);
  if (milestone) parameters->addParam(FIRST_SEEN, *milestone);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "MenuOverlay");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupMilestoneTrack::SetPopupParameters(const Parameters& parameters) {
  const auto id = parameters.getParam(CREATURE_ID);
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(id);
  if (!creature || !creature->Data) return Logger.LogError("No milestones for a creature like " + id);
  _track = creature->Data->Milestone.GetNoWarning();
  const bool isGiven = parameters.hasParam(FIRST_SEEN);
  Begin(id, _track ? _track->Milestones.size() : 0,
        isGiven ? parameters.getParam(FIRST_SEEN) : creature->MilestoneLevel + 1);
  _listeners.Add(EventDelegate::MilestoneLevelPurchased, this, &PopupMilestoneTrack::OnPurchased);
}

TrackStepView PopupMilestoneTrack::ViewOf(size_t step) const {
  const MilestoneNode& milestone = _track->Milestones[step];
  const MilestoneState state = DetailsOf(*_track, step, Shown()).State;
  TrackStepView view;
  view.State = Localize(KeyOf(state));
  view.Level = Localize("IDS_CREATURE_LEVEL", {milestone.CreatureLevel});
  view.Rewards = Abilities().RewardsOf(milestone);
  for (GrowthReward& reward : view.Rewards) {
    if (reward.Ability)
      reward.WhenTapped = [step] {
        EventDelegate::FireOnMilestoneAbilityClicked(static_cast<int32_t>(step));
      };
  }
  if (state == MilestoneState::AVAILABLE) return view;
  view.Costs = ResourceCost::MergeResourceCosts(milestone.UnlockCost);
  view.IsInteractable = state != MilestoneState::CREATURELEVEL_LOCKED;
  view.ButtonLabel = !view.IsInteractable ? Localize("IDS_LEVEL_DYNAMIC", {milestone.CreatureLevel})
                                          : Localize(view.Costs.empty() ? "IDS_FREE" : "IDS_ABILITY_UNLOCK");
  return view;
}

void PopupMilestoneTrack::Buy(size_t step) {
  if (DetailsOf(*_track, step, Shown()).State != MilestoneState::UNLOCKED) {
    return ToasterNotificationCenter::Instance().Post("IDS_TOOLTIP_REWARDS_IN_ORDER");
  }
  for (const auto& cost : ResourceCost::MergeResourceCosts(_track->Milestones[step].UnlockCost)) {
    if (cost->CanBuy()) continue;
    const Ptr<ResourceTypeData> resource = cost->GetResourceTypeData();
    if (const auto dna = resource.As<CreatureDNAResource>())
      return TellOfDna("IDS_NEED_MORE_DNA_OMEGA_DESC", dna, cost->GetMissingAmount());
    return RankOfCatalyst(*resource) > 0 ? OfferRecycling(cost)
                                         : UpSale::Offer(resource, cost->GetMissingAmount(),
                                                         {TrackingContextType::BattlePass,
                                                          TrackingSubContextType::UpsellBattlePassStep});
  }
  PurchaseCreatureMilestone_Request request;
  request.CreatureGuid = Shown().CreatureDataId;
  request.MilestoneIndex = static_cast<int64_t>(step);
  BuyCovered(request).Forget();
}

void PopupMilestoneTrack::OnPurchased(const std::string& creatureId, int32_t milestoneLevel) {
  if (creatureId != Shown().CreatureDataId) return;
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Milestone_Unlocked"));
  Refresh();
  _celebration.Stop();
  _celebration = Start(Celebrate(milestoneLevel, TIME_FOR_BOUGHT_MILESTONE));
}

void PopupMilestoneTrack::WhenClosed() { EventDelegate::FireMilestoneTrackPopupClosed(); }

}  // namespace Zal
