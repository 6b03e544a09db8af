// Ask the server one question each about the session that begins.
#pragma once
#include <optional>

#include "session/start_up/bootstrap_module.h"

namespace Zal {

// Does the player come back after a long time?
class WelcomeBackBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit WelcomeBackBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "WelcomeBack") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
};

// Which parts of the game are switched off?
class KillSwitchBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit KillSwitchBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "KillSwitch") {}

 private:
  void OnEnter() override;
};

// Under which name do others know the player? The start-up doesn't wait for the answer.
class SocialBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit SocialBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Social") {}

 private:
  void OnEnter() override;
};

// Is there a battle to go back to? A start-up that loads nothing jumps here.
class ResumeLoopInProgressModule : public BaseStateBootstrapModule {
 public:
  explicit ResumeLoopInProgressModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "ResumeLoop") {}
  void SetBootstrapResult(BootstrapResult& result) const override;

 private:
  void OnEnter() override;
  void OnUpdate() override;
  void Ask();

  std::optional<double> _answered;  // when the server said that it looks; in seconds of real time
  bool _hasMatchInProgress = false;
  Ptr<MatchUpdate_MatchEnded> _matchEndedInfo;
};

}  // namespace Zal
