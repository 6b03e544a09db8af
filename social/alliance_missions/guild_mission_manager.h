// Knows the missions of the player's alliance, and asks for them each minute as long as he is in one. Each state that
// the server tells replaces the one before; EventDelegate::GuildMissionListUpdatedEvent says so. Main thread only.
#pragma once
#include "core/singleton/component_singleton.h"
#include "events/main_menu_scene.h"
#include "features/rewards/reward_collect_controller.h"
#include "social/alliance_missions/tier_track.h"

namespace Zal {

class GuildMissionManager : public ComponentSingleton<GuildMissionManager> {
 public:
  using Tracks = std::vector<Ptr<TierTrack>>;

  // What the player sees: first he collects what is left of the week before.
  const Tracks& Shown() const { return _old.empty() ? _current : _old; }
  bool IsOldWeek() const { return !_old.empty(); }
  // Also those of which he has collected everything.
  const Tracks& All() const { return _all; }
  // None for a track that isn't there any more.
  Ptr<TierTrack> Find(const std::string& key) const;
  // When the next week begins, in milliseconds of server time.
  int64_t NextGenerationTime() const { return _nextGenerationTime; }

  // Asks at once how they stand, and not only at the next minute.
  void Refresh() { _untilNext = 0; }
  void TakeOver(const GuildMissionsChanged& missions);

  // He looks at what is shown: it isn't new any more, also after a restart.
  void RememberAsSeen() const;

  // The player has gone on to the next tier of a track, by its key. He sees his new incubator before what he gets.
  Engine::Event<std::string> Upgraded;
  void OnUpgraded(const std::string& trackKey, RewardCollection rewards);
  // Tells him, and looks how all stands.
  void OnClaimRefused();

 private:
  static constexpr float WAIT_TO_CHECK_FOR_NEW_GM = 60, UPGRADE_SECONDS = 1.4f;

  void OnEnabled() override;
  void OnFrame() override;
  void FollowGuild();
  void ShowBadges(const Tracks& former) const;
  static Engine::Routine ShowLater(RewardCollection rewards);

  Tracks _all, _old, _current;
  int64_t _nextGenerationTime = 0;
  int64_t _guildId = 0;
  float _untilNext = 0;  // seconds
};

}  // namespace Zal
