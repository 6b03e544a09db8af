#include "social/alliance/guild_tracking.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/properties.h"
#include "core/country/country_code_manager.h"
#include "events/alliance_events.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"

namespace Zal {

namespace {

std::string OrNone(const std::string& text) { return text.empty() ? NOT_AVAILABLE : text; }
std::string IdOrNone(int64_t id) { return id < 1 ? NOT_AVAILABLE : std::to_string(id); }

std::string StandingOfPlayer() {
  const GuildProvider& guild = GuildProvider::Instance();
  if (!guild.HasGuild()) return "regular";
  const GuildRole* const role = guild.OwnRole();
  return "guild_" + (role ? Orvex::ToLower(role->RoleName) : "member");
}

}  // namespace

TrackedGuild TrackedGuild::Now() {
  const GuildProvider& guild = GuildProvider::Instance();
  if (!guild.HasGuild()) return {StandingOfPlayer(), NOT_AVAILABLE, NOT_AVAILABLE, NOT_AVAILABLE};
  const bool isOpen = guild.Profile() && guild.Profile()->Type == GuildType::Open;
  return {StandingOfPlayer(), IdOrNone(guild.GuildId()), OrNone(guild.Alias()),
          isOpen ? "Open to all" : "Request to join"};
}

void TrackOwnGuild() {
  const TrackedGuild guild = TrackedGuild::Now();
  const std::vector<int64_t> members = GuildProvider::Instance().AccountIds();
  const auto set = [](AnalyticsUtilities::PropertyEntry property, std::any value) {
    AnalyticsUtilities::SetUserProperty(property, std::move(value));
  };
  set(&TrackingConfiguration::GuildStatus, guild.Status);
  set(&TrackingConfiguration::GuildId, guild.Id);
  set(&TrackingConfiguration::GuildName, guild.Name);
  set(&TrackingConfiguration::GuildType, guild.Type);
  set(&TrackingConfiguration::NbGuildMember, OrNone(members.empty() ? "" : std::to_string(members.size())));
  set(&TrackingConfiguration::GuildMemberIds,
      members.empty() ? std::any(std::string(NOT_AVAILABLE)) : std::any(members));
}

void TrackGuildAction(const std::string& action, const GuildActionDetails& details) {
  const GuildProfile& own = GuildProvider::Instance().Profile();
  const std::string country = own ? CountryCodeManager::GetCountryNameWithCode(own->LocationCode) : "";
  const int64_t seconds = (NetworkTimer::GetServerTime() - details.Since) / 1000;
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::GuildAction,
      {{"action_type", action},
       {"duration_pending", details.Since > 0 ? std::to_string(seconds) : std::string("na")},
       {"account_id_interactor", IdOrNone(details.Account)},
       {"guild_id_interactor", IdOrNone(details.GuildId)},
       {"guild_action_context", std::string(details.Context)},
       {"location", OrNone(Orvex::ToLower(country))},
       {"player_status", StandingOfPlayer()}});
  EventDelegate::OnGuildAction(action, details);
}

}  // namespace Zal
