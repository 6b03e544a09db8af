#include "features/links/in_app_link.h"

#include <algorithm>

#include "commands/social/referral_messages.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/game_mode.h"
#include "data/records/settings/in_app_event_configuration.h"
#include "engine/core/contains.h"
#include "features/live_events/live_events.h"
#include "features/raids/invites/raid_invite_manager.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/unlocks/unlock_manager.h"
#include "net/runtime/deep_link.h"
#include "net/services/alliance_membership.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"

namespace Zal {

namespace {

template <class Feature>
const Feature* FeatureOf(const IPointOfInterestEvent& event) {
  const auto configuration = event.GetConfiguration();
  if (!configuration) return nullptr;
  for (const auto& feature : configuration->GetFeatureList()) {
    if (const auto* const found = dynamic_cast<const Feature*>(feature.Get())) return found;
  }
  return nullptr;
}

template <class Feature>
Ptr<IPointOfInterestEvent> FindEventWith() {
  const auto events = LiveEvents<IPointOfInterestEvent>::Running();
  const auto event = std::ranges::find_if(events, [](const auto& each) { return FeatureOf<Feature>(*each); });
  return event == events.end() ? nullptr : *event;
}

// Or about to be in one, to which he was invited.
bool IsInLobby() {
  return (LobbyManager::IsValid() && LobbyManager::Instance().HasAnActiveLobby()) ||
         (RaidInviteManager::IsValid() && RaidInviteManager::Instance().HasOnEnterGameRaidInvite());
}

// The player has hunted as often as the event allows.
bool IsAtHuntLimit(const IPointOfInterestEvent& event) {
  const auto* const hunt = FeatureOf<IDinoSpawnerFeature>(event);
  if (!hunt) return false;
  const auto& games = PlayerSave::Instance().DroneSessionLimitPerEvent;
  const auto count = games.find(event.GetTrackingId());
  return count != games.end() && count->second >= hunt->GetHuntLimitCap();
}

}  // namespace

InAppEventType InAppLink::Type() const {
  using enum InAppEventType;
  const auto words = DataManager::Instance().Data.InAppEventConfiguration.Get();
  if (Address.empty() || !words) return None;
  if (!RewardCode().empty()) return Gift;
  // An invitation that another player has shared.
  using OrvexNet::DynamicLink;
  const std::string action = DynamicLink::Parse(Address).Action;
  constexpr std::string_view INVITATIONS[] = {DynamicLink::JOIN_GUILD, DynamicLink::BECOME_FRIENDS,
                                              ReferredFriendSave::LINK_ACTION};
  if (Engine::Contains(INVITATIONS, action)) return Invitation;
  const std::string word = Word();
  const std::pair<const std::string&, InAppEventType> types[] = {
      {words->ESDLink, ESD},   {words->PromosLink, Market},    {words->RaidLink, Raid},
      {words->PVELink, PVE},   {words->TournamentLink, Lot},   {words->NewsLink, News},
      {words->MailLink, Mail}, {words->CampaignLink, Campaign}};
  const auto type = std::ranges::find_if(types, [&word](const auto& each) { return each.first == word; });
  if (type != std::end(types)) return type->second;
  LogWrapper::LogWarning(word + " is not a valid In App Event type");
  return None;
}

std::string InAppLink::Word() const {
  const size_t scheme = Address.find("://");
  const size_t start = scheme == Address.npos ? 0 : scheme + 3;
  return Address.substr(start, Address.find_first_of("/?#", start) - start);
}

std::string InAppLink::RewardCode() const {
  const OrvexNet::DeepLinkInfos link(Address);
  const std::string* const code = link.Params.Find("campaignId");
  return code ? *code : "";
}

auto InAppLink::FindBlocker() const -> Blocker {
  if (!RunningGame::Current().IsTutorialComplete()) return Blocker::FTUE;
  // Afterwards, its results come first (ui/main_menu/main_menu_sequences.cpp).
  if (IsAt(GameState::Battle)) return Blocker::InBattle;
  if (IsInLobby()) return Blocker::InLobby;
  const InAppEventType type = Type();
  UnlockManager& unlocks = UnlockManager::Instance();
  if (type == InAppEventType::Lot) {
    if (!TournamentEventManager::Instance().HasVisibleTournament(TournamentType::SpecialEvent) &&
        !TournamentEventManager::Instance().HasVisibleTournament(TournamentType::Seasonal))
      return Blocker::EventExpired;
    if (!unlocks.IsUnlocked(Unlockable::Tournament)) return Blocker::TournamentRequirements;
  }
  if (type == InAppEventType::PVE && !FindEventWith<IPveChallengeFeature>()) return Blocker::EventExpired;
  if (type == InAppEventType::ESD) {
    const auto event = FindEventWith<IDefaultSDFeature>();
    if (!event) return Blocker::EventExpired;
    if (IsAtHuntLimit(*event)) return Blocker::ESDLimit;
  }
  const bool isClosed = type == InAppEventType::Raid && !unlocks.IsUnlocked(Unlockable::Raid);
  return isClosed ? Blocker::RaidRequirements : Blocker::None;
}

std::string InAppLink::Explain(Blocker blocker) {
  const auto levelOf = [](Unlockable feature) {
    const auto data = UnlockManager::Instance().DataOf(feature);
    return data ? data->RequiredLevel : 1;
  };
  switch (blocker) {
    case Blocker::EventExpired:
      return Localize("IDS_REDIRECT_EVENT_EXPIRED");
    case Blocker::ESDLimit:
      return Localize("IDS_REDIRECT_EVENT_COMPLETED");
    case Blocker::RaidRequirements:
      return Localize("IDS_REDIRECT_RAID_LEVEL_LOCKED", {levelOf(Unlockable::Raid)});
    case Blocker::TournamentRequirements:
      return Localize("IDS_REDIRECT_TOURNAMENT_RESTRICTION",
                      {levelOf(Unlockable::Tournament),
                       DataManager::Instance().GetGameModeHandSize(GameMode::Tournament)});
    case Blocker::None:
    case Blocker::FTUE:
    case Blocker::InBattle:
    case Blocker::InLobby:
      return "";
  }
  return "";
}

}  // namespace Zal
