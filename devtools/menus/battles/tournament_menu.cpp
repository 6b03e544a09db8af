#include "commands/tournaments/tournament_cheats.h"
#include "core/util/localize.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/battles/battle_menus.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

using Edit = TournamentEdit;

struct Chosen {
  std::string Tournament;
};

void Send(const std::string& tournament, const Edit& edit) {
  Cheat_EditTournamentProgression_Request request;
  request.EventId = tournament;
  request.Modifications = edit;
  SendCheat(request).Forget();
}

void ListProgress(DebugMenu& menu, const ITournamentEvent& tournament, const TournamentProgression& own) {
  const std::string& id = tournament.TrackingId;
  const auto number = [&](const std::string& label, int64_t value, std::optional<int64_t> Edit::* part) {
    menu.Number(label, value,
                [id, part](int64_t wanted) {
                  Edit edit;
                  edit.*part = std::max<int64_t>(wanted, 0);
                  Send(id, edit);
                },
                {-100, -1, 1, 100});
  };
  number("Highest score", own.HighScore, &Edit::HighScore);
  number("Score", own.Score, &Edit::Score);
  number("Matchmaking score", own.MatchmakingScore, &Edit::MatchmakingScore);
  number("Battles", own.BattleCount, &Edit::BattleCount);
  number("Takedowns, of " + std::to_string(tournament.GetSettings().NumberOfTakedowns), own.NumberOfTakedowns,
         &Edit::Takedowns);
  menu.Switch("Reward is collected", own.RewardCollected,
              [id](bool isOn) { Send(id, {.IsRewardCollected = isOn}); });
  menu.Switch("Alliance has its bonus", own.IsParticipationAlliancePointsGiven,
              [id](bool isOn) { Send(id, {.IsAllianceBonusGiven = isOn}); });
  menu.Button("Unsubscribe", [id] { Send(id, {.IsParticipating = false}); });
}

}  // namespace

// The next season is there before the last one is over.
std::vector<DebugOption> TournamentOptions() {
  std::vector<DebugOption> options;
  for (const TournamentType type : {TournamentType::SpecialEvent, TournamentType::Seasonal}) {
    for (const auto& tournament : TournamentEventManager::Instance().GetTournaments(type))
      options.push_back({Localize(tournament->GetSettings().TournamentTitle) + ", " + tournament->TrackingId,
                         tournament->TrackingId});
  }
  return options;
}

void ShowTournamentMenu(DebugMenu& menu) {
  if (UnlockManager::Instance().IsUnlocked(Unlockable::Tournament)) {
    menu.Value("Tournament participation", "unlocked");
  } else {
    menu.Button("Unlock tournaments", [] { UnlockManager::Instance().Unlock(Unlockable::Tournament); });
  }
  auto& chosen = menu.Keep<Chosen>();
  menu.Choice("Tournament", NameOfOption(TournamentOptions(), chosen.Tournament), &TournamentOptions,
              [&chosen](const std::string& tournament) { chosen.Tournament = tournament; });
  const auto tournament = TournamentEventManager::Instance().GetTournament(chosen.Tournament);
  if (!tournament) return;
  const auto* const own = PlayerSave::Instance().Get<TournamentSave>().Find(chosen.Tournament);
  menu.Value("Player is", own ? "subscribed" : "not subscribed");
  if (own) return ListProgress(menu, *tournament, *own);
  menu.Button("Subscribe",
              [tournament] { TournamentEventManager::Instance().TryToSubscribeToTournament(*tournament); });
}

}  // namespace Zal
