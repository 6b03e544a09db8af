// Tells the player what others do about alliances, keeps what is known of his own up to date, and the badges for it. There
// once, and in every scene.
#pragma once
#include <set>

#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"
#include "events/alliance_events.h"

namespace Zal {

class AllianceNews : public ComponentSingleton<AllianceNews> {
 public:
  // He has looked at his alliance: whoever is new there needs no badge any more.
  static void RemoveMemberBadges();

 private:
  void OnCreated() override;
  void OnFrame() override;

  template <class Message>
  void Follow();
  Engine::Routine TellInvitation(int64_t guildId, int64_t sender);
  Engine::Routine JoinByLink(std::string token);
  void TellStatus(EventDelegate::GuildStatus status);
  void UpdateBadges();

  std::set<std::string> _badges;
};

}  // namespace Zal
