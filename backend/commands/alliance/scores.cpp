// Which members of an alliance have been there, and when: others are offered it by their trophies.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "base/values/units_of_time.h"
#include "commands/alliance/score_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/social/guild_sorting.h"

namespace Backend {

using namespace Zal;

namespace {

void Forget(Alliance& alliance, int64_t account) {
  std::erase_if(alliance.Scores, [account](const AccountSince& score) { return score.Account == account; });
}

void Renew(Alliance& alliance, int64_t account, int64_t now) {
  if (!alliance.Has(account)) return;
  Forget(alliance, account);
  alliance.Scores.push_back({account, now});
}

}  // namespace

const Area ALLIANCE_SCORES([](CommandTable& commands) {
  commands.Add<JoinGuild_Request>(
      [](Session& session, const JoinGuild_Request& request, JoinGuild_Response&) {
        Alliance* const alliance = AllianceOf(*session.Player);
        if (!alliance || request.AccountIds.size() > Alliance::MOST_MEMBERS)
          throw Refused(CommandResults::INVALID);
        for (const int64_t account : request.AccountIds)
          Renew(*alliance, account, session.World->Clock.Time());
      });
  commands.Add<RemoveGuildMemberScore_Request>(
      [](Session& session, const RemoveGuildMemberScore_Request& request, RemoveGuildMemberScore_Response&) {
        // Those whom others remove have lost theirs with their place.
        if (Alliance* const alliance = AllianceOf(*session.Player); alliance && !request.IsBan)
          Forget(*alliance, session.Player->Id);
        GuildMemberScoreIsRemoved removed;
        removed.Result = CommandResults::OK;
        removed.IsBan = request.IsBan;
        session.Player->Push(removed);
      });
  commands.Add<CheckGuildSortingValues_Request>(
      [](Session& session, const CheckGuildSortingValues_Request&, CheckGuildSortingValues_Response&) {
        Alliance* const alliance = AllianceOf(*session.Player);
        const auto settings = GetConfiguration<GuildListSortConfigurationData>();
        if (!alliance || !settings) return;
        const int64_t now = session.World->Clock.Time();
        Renew(*alliance, session.Player->Id, now);
        std::erase_if(alliance->Scores, [&](const AccountSince& score) {
          return now - score.Since > settings->DaysBetweenTwoCleanings * Orvex::MS_PER_DAY;
        });
      });
});

}  // namespace Backend
