#include "creatures/growth/track_section.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/recycling/recycling_messages.h"
#include "core/prefs/dont_show_again_cache.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/popup_milestone_track.h"
#include "creatures/growth/popup_prestige_track.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/progression/level_up_tally_screen.h"

namespace Zal {

// --- What both have in common

void TrackSection::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_stateText", _stateText);
  fields("_reward", _reward);
  fields("_trackButton", _trackButton);
  fields("_trackBadge", _trackBadge);
}

void TrackSection::ArrangeTemplate() { _trackBadge->Owner().SetActive(false); }

void TrackSection::OnEnabled() {
  _listeners.Add(_trackButton->Clicked, [this] { OpenFirst(); });
}

void TrackSection::OnFrame() {
  if (const auto action = std::exchange(_onceShown, nullptr)) action();
}

bool TrackSection::Refresh(const CharacterSheetModel& sheet) {
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(*sheet.CreatureStaticData);
  const bool isSame = std::exchange(_species, sheet.CreatureStaticData) == sheet.CreatureStaticData;
  const int32_t levelBefore = std::exchange(_level, creature ? creature->Level : 0);
  const std::optional<View> view = creature ? ViewOf(*creature) : std::nullopt;
  const bool couldBuy = std::exchange(_couldBuy, view && view->CanBuy);
  if (!view) return false;
  _title->SetText(view->Title);
  _stateText->SetText(view->State);
  _reward->Owner().SetActive(view->Reward.has_value());
  if (view->Reward) _reward->Show(*view->Reward);
  SetLabel(*_trackButton, Localize("IDS_SHOW_TRACK"));
  _trackBadge->Owner().SetActive(view->CanBuy);
  if (isSame && levelBefore == 0) {
    OnMade(*creature);
  } else if (isSame && _level > levelBefore) {
    OnGrown(*creature, *view, couldBuy);
  }
  return true;
}

// --- Milestones

void CharacterSheetMilestone::OnEnabled() {
  TrackSection::OnEnabled();
  _listeners.Add(EventDelegate::OpenMilestoneTrackButtonClickEvent, [this](int32_t milestone) {
    _openMilestonePopupIndex = milestone;
    OpenFirst();
  });
  _listeners.Add(EventDelegate::PlayerLevelUpFlowEnded, [this] {
    if (std::exchange(_waitsForPlayer, false)) OnceShown([this] { OpenTrackIfFree(); });
  });
}

std::optional<TrackSection::View> CharacterSheetMilestone::ViewOf(const Creature& creature) const {
  const auto track = creature.Data->Milestone.GetNoWarning();
  if (!track || track->Milestones.empty()) return std::nullopt;
  const int32_t last = static_cast<int32_t>(track->Milestones.size()) - 1;
  const int32_t next = std::min(creature.MilestoneLevel + 1, last);
  const std::vector<GrowthReward> rewards =
      TrackAbilities(creature).RewardsOf(track->Milestones[static_cast<size_t>(next)]);
  View view;
  view.Title = Localize("IDS_MILESTONES");
  view.CanBuy = track->CanBuyMilestone(creature.Level, creature.MilestoneLevel);
  if (!rewards.empty()) view.Reward = rewards.front();
  switch (track->GetLockedDetails(next, creature.MilestoneLevel, creature.Level).State) {
    case MilestoneState::AVAILABLE:
      view.State = Localize("IDS_REWARDS_CLAIMED");
      view.Reward = std::nullopt;
      break;
    case MilestoneState::CREATURELEVEL_LOCKED:
      view.State = Localize("IDS_EVOLVE_TO_CLAIM");
      break;
    default:
      view.State = Localize("IDS_OMEGA_UPGRADE_UNLOCKED");
  }
  return view;
}

// The new level has opened a milestone that the player can pay: he sees it at once, or after his own new level, unless
// something else is open then.
void CharacterSheetMilestone::OnGrown(const Creature&, const View& view, bool couldBuy) {
  if (!view.CanBuy || couldBuy) return;
  OnceShown([this] {
    _waitsForPlayer = PopupManager::Instance().IsPopupOpen(LevelUpTallyScreenController::POPUP_ID);
    if (!_waitsForPlayer) OpenTrackIfFree();
  });
}

void CharacterSheetMilestone::OpenTrackIfFree() {
  if (!PopupManager::Instance().IsPopupOpen()) OpenTrack();
}

// Whoever has an omega creature at last is led to what makes it one.
void CharacterSheetMilestone::OnMade(const Creature&) {
  OnceShown([] { EventDelegate::FireCharacterSheetSnapToEvent(CharacterSheetSection::OmegaEnhancement); });
}

void CharacterSheetMilestone::OpenFirst() {
  constexpr std::string_view INFO_IS_KNOWN = "omegainfo";
  if (DontShowAgainCache::HasEntry(INFO_IS_KNOWN)) return OpenTrack();
  DontShowAgainCache::SetEntry(INFO_IS_KNOWN);
  PopupGrowthInfo::Open(PopupGrowthInfo::OMEGA_ID, {this, [this] { OpenTrack(); }});
}

void CharacterSheetMilestone::OpenTrack() {
  const std::optional<int32_t> milestone = std::exchange(_openMilestonePopupIndex, std::nullopt);
  if (PopupManager::Instance().IsPopupOpen(PopupMilestoneTrack::POPUP_ID)) return;
  PopupMilestoneTrack::OpenFor(*CharacterSheetModel::Instance().FindCreature(), milestone);
}

// --- Prestige

std::optional<TrackSection::View> CharacterSheetPrestige::ViewOf(const Creature& creature) const {
  using Rules = CreaturePrestigeHelper;
  const CreatureStaticData& species = *creature.Data;
  if (!Rules::IsPrestigeSystemUnlockForCreature(species)) return std::nullopt;
  const int32_t level = creature.CreaturePrestigeLevel;
  const Ptr<CreaturePrestigeLevelData> next = Rules::GetNextPrestigeLevelData(species, level);
  if (!next) return std::nullopt;
  const bool isLast = Rules::HasReachMaxPrestigeLevel(species, level);
  View view;
  view.Title = level > 0 ? Localize("IDS_PRESTIGE_LEVEL", {level}) : Localize("IDS_PRESTIGE_INFO");
  view.State = Localize(isLast ? "IDS_MAX_LEVEL" : "IDS_UPGRADE_AVAILABLE");
  view.CanBuy = !isLast && creature.Level >= next->UnlockLevel && Rules::CanPurchaseLevel(species, level + 1);
  if (next->PrestigeBenefitData) view.Reward = TrackAbilities(creature).RewardOf(*next->PrestigeBenefitData);
  return view;
}

void CharacterSheetPrestige::OnGrown(const Creature& creature, const View&, bool) { OnMade(creature); }

// Some are made at the level from which prestige opens.
void CharacterSheetPrestige::OnMade(const Creature& creature) {
  if (creature.Level != CreaturePrestigeHelper::GetPrestigeSystemUnlockLevel(*creature.Data)) return;
  // Prestige is open; what stands beside it has yet to be bought.
  _stateText->SetText(Localize("IDS_FEATURE_UNLOCK_GENERIC") + " " + _stateText->GetText());
  OnceShown([] { EventDelegate::FireCharacterSheetSnapToEvent(CharacterSheetSection::Prestige); });
}

// Until the server has confirmed that the player knows, he is told again.
void CharacterSheetPrestige::OpenFirst() {
  if (PlayerSave::Instance().Get<RecyclingSave>().HasSeenPrestigePopup) return OpenTrack();
  Ask(SetHasSeenPrestigePopup_Request()).Forget();
  PopupGrowthInfo::Open(PopupGrowthInfo::PRESTIGE_ID, {this, [this] { OpenTrack(); }});
}

void CharacterSheetPrestige::OpenTrack() {
  if (PopupManager::Instance().IsPopupOpen(PopupPrestigeTrack::POPUP_ID)) return;
  PopupPrestigeTrack::OpenFor(*CharacterSheetModel::Instance().FindCreature());
}

}  // namespace Zal
