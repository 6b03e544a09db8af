// By these, developers change the figures of their own account.
#include "commands/player/profile_cheats.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/daily_limits.h"
#include "backend/player/status.h"

namespace Backend {

using namespace Zal;

namespace {

void AddExperience(Session& session, const CheatAddPlayerExperience_Request& request,
                   CheatAddPlayerExperience_Response& answer) {
  RequireDeveloper(session);
  GainExperience(*session.Player, Checked(request.Amount));
  answer.PlayerStatus = New<PlayerStatus>(session.Player->Get<Status>());
}

void SetBrawlTrophies(Session& session, const CheatSetBrawlTrophies_Request& request,
                      CheatSetBrawlTrophies_Response& answer) {
  RequireDeveloper(session);
  answer.BrawlTrophies = session.Player->Get<Status>().BrawlTrophies = Checked(request.BrawlTrophies);
}

void SetRecord(Session& session, const CheatSetWinLossDrawRecord_Request& request,
               CheatSetWinLossDrawRecord_Response& answer) {
  RequireDeveloper(session);
  Status& status = session.Player->Get<Status>();
  status.MatchWinCount = Checked(request.Record.MatchWinCount);
  status.MatchLoseCount = Checked(request.Record.MatchLoseCount);
  status.MatchDrawCount = Checked(request.Record.MatchDrawCount);
  status.BrawlMatchWinCount = Checked(request.Record.BrawlMatchWinCount);
  status.BrawlMatchLoseCount = Checked(request.Record.BrawlMatchLoseCount);
  status.BrawlMatchDrawCount = Checked(request.Record.BrawlMatchDrawCount);
  answer.Record = request.Record;
}

void SetDailyVictories(Session& session, const CheatSetDailyVictoryCount_Request& request,
                       CheatSetDailyVictoryCount_Response& answer) {
  RequireDeveloper(session);
  DailyLimitsSave& today = DailyLimits::Of(*session.Player, session.World->Clock.Time());
  today.DailyVictory = Checked(request.DailyVictoryCount);
  today.BrawlDailyVictory = Checked(request.BrawlDailyVictoryCount);
  answer.DailyLimitsSave = today;
}

void ResetLastPlayed(Session& session, const CheatResetLastPlayedTimestamps_Request&,
                     CheatResetLastPlayedTimestamps_Response&) {
  RequireDeveloper(session);
  session.Player->Get<Status>().LastPlayedGameModeTimestamp = {};
}

}  // namespace

const Area PROFILE_CHEATS([](CommandTable& commands) {
  commands.Add<CheatAddPlayerExperience_Request>(&AddExperience);
  commands.Add<CheatSetBrawlTrophies_Request>(&SetBrawlTrophies);
  commands.Add<CheatSetWinLossDrawRecord_Request>(&SetRecord);
  commands.Add<CheatSetDailyVictoryCount_Request>(&SetDailyVictories);
  commands.Add<CheatResetLastPlayedTimestamps_Request>(&ResetLastPlayed);
});

}  // namespace Backend
