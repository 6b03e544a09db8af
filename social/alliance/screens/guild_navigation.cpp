#include "social/alliance/screens/guild_navigation.h"

namespace Zal {

void GuildNavigation::Describe(Engine::Fields& fields) {
  fields("_hub", _hub);
  fields("_finder", _finder);
}

void GuildNavigation::ArrangeTemplate() {
  Engine::RectOf(*_hub).Stretch();
  Engine::RectOf(*_finder).Stretch();
}

void GuildNavigation::OnEnabled() {
  _listeners.Add(EventDelegate::GuildStatusChanged, [this](EventDelegate::GuildStatus) { Show(); });
  // After a start of the game, his alliance may be known later than the page is there.
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildNavigation::Show);
  Show();
}

void GuildNavigation::Show() {
  const bool hasGuild = GuildProvider::Instance().HasGuild();
  _hub->Owner().SetActive(hasGuild);
  _finder->Owner().SetActive(!hasGuild);
}

}  // namespace Zal
