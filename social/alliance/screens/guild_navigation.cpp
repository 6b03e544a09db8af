#include "social/alliance/screens/guild_navigation.h"

namespace Zal {

void GuildNavigation::Describe(Engine::Fields& fields) {
  fields("_hub", _hub);
  fields("_finder", _finder);
  fields("_unknown", _unknown);
}

void GuildNavigation::ArrangeTemplate() {
  Engine::RectOf(*_hub).Stretch();
  Engine::RectOf(*_finder).Stretch();
  _unknown->PlaceAtFoot();
}

void GuildNavigation::OnEnabled() {
  _listeners.Add(EventDelegate::GuildStatusChanged, [this](EventDelegate::GuildStatus) { Show(); });
  // After a start of the game, his alliance may be known later than the page is there.
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildNavigation::Show);
  Show();
}

void GuildNavigation::Show() {
  const GuildProvider& guild = GuildProvider::Instance();
  _hub->Owner().SetActive(guild.HasGuild());
  _finder->Owner().SetActive(guild.IsKnown() && !guild.HasGuild());
  if (guild.IsKnown()) return _unknown->Hide();
  _unknown->Say({"IDS_ALLIANCE_UNKNOWN", "IDS_RETRY", [] { GuildProvider::Refresh().Forget(); }});
}

}  // namespace Zal
