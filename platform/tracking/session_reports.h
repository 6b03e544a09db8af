// Reports when the player begins to play, and when he stops: after how long, how far he has walked, and why. Each event of a
// session carries its id. Every start-up begins one; whoever minimises the game, or loses it by an error, ends one. There once,
// and in every scene.
#pragma once
#include <optional>
#include <string>

#include "core/singleton/component_singleton.h"

namespace Zal {

struct ReportedSession {
  std::string Id;
  int64_t StartedAt = 0;       // milliseconds since 1970
  int64_t LatestMinute = 0;    // when the last minute was counted
  double EngineSeconds = 0;    // as the game's own clock ran
  double BrowsedDistance = 0;  // in metres
  int64_t ScentDuration = 0;
};

class SessionReports : public ComponentSingleton<SessionReports> {
 public:
  // As reports name it; none while nobody plays.
  std::string SessionId() const { return _session ? _session->Id : ""; }

 private:
  void OnCreated() override;
  void OnShutDown() override;
  void OnFrame() override;
  void OnPauseChanged(bool isPaused) override;
  void OnQuit() override { EndSession("OnAppQuit"); }

  void OnSessionStart(float bootstrapDuration);
  void StartSession(const std::string& reason);
  void EndSession(const std::string& reason);

  std::optional<ReportedSession> _session;
  double _timeSinceBoot = 0;  // in seconds, as the start-up's
  float _bootstrapDuration = 0;
};

}  // namespace Zal
