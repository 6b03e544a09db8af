#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "core/setup/definitions.h"
#include "social/alliance/guild_tracking.h"
#include "social/alliance/screens/guild_celebration.h"
#include "social/alliance/screens/guild_navigation.h"
#include "social/alliance/screens/main_menu_steps.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_celebration.h"
#include "social/alliance/screens/popup_guild_icon.h"
#include "social/alliance/screens/popup_guild_invite.h"
#include "social/alliance/screens/popup_guild_member.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/alliance/screens/popup_report_guild.h"
#include "social/menu/social_page.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup ALLIANCE_SCREENS([](Engine::World& world) {
  DefineSocialTab<GuildNavigation>(
      world, SocialTab::Alliance,
      {"IDS_GUILD",
       {CallToActionId::Guild, CallToActionId::GuildJoinRequest, CallToActionId::GuildDonation,
        CallToActionId::ClaimableGuildDonation, CallToActionId::GuildMissions,
        CallToActionId::ChampionshipReward, CallToActionId::SharedSanctuary}});
  DefineManager<GuildCelebration>(world);
  DefinePopup<PopupCreateGuild>(world);
  DefinePopup<PopupGuildCelebration>(world);
  DefinePopup<PopupGuildIcon>(world);
  DefinePopup<PopupGuildInvite>(world);
  DefinePopup<PopupGuildMember>(world);
  DefinePopup<PopupGuildProfile>(world);
  DefinePopup<PopupReportGuild>(world);
  DefinePlayerFact(world, "guild_status", [] { return TrackedGuild::Now().Status; });
  DefinePlayerFact(world, "guild_id", [] { return TrackedGuild::Now().Id; });
  DefinePlayerFact(world, "guild_name", [] { return TrackedGuild::Now().Name; });
  DefinePlayerFact(world, "guild_type", [] { return TrackedGuild::Now().Type; });
  DefineMainMenuStep<GuildState>(world);
  DefineMainMenuStep<RenameGuildState>(world);
});

}  // namespace Zal
