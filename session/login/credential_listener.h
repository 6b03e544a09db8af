// Lets the player decide when a login method that he adds belongs to another account, or his account has
// another one of the kind. Main thread.
#pragma once
#include "core/params/parameter_key.h"
#include "engine/core/listeners.h"
#include "net/auth/login_tasks.h"

namespace Zal {

// What the popups that ask him are told (platform/accounts).
struct TwoGamesParameters {
  static constexpr Key<Engine::Ptr<OrvexNet::ConflictArgs>> CONFLICT = "conflict";
  static constexpr Key<OrvexNet::ConflictResolution> RESOLUTION = "resolution";  // how he gets the other one
  // When there are several ways.
  static constexpr Key<Engine::Ptr<OrvexNet::ConflictArgs>> CONFLICT_WITH_CHOICE = "conflictArgs";
  static constexpr Key<Engine::Ptr<OrvexNet::CollisionArgs>> COLLISION = "collision";
};

class CredentialListener : public OrvexNet::ICredentialListener {
 public:
  CredentialListener();

  void OnConflict(const OrvexNet::ConflictArgs& args) override;
  void OnCollision(const OrvexNet::CollisionArgs& args) override;
  void OnLeaving(const std::function<void()>& leave) override;
  // It needs no answer any more.
  void CloseQuestion();
  bool IsAsking() const { return _conflictArgs || _collisionArgs; }

 private:
  void ConflictHandled(OrvexNet::ConflictResolution resolution);
  void CollisionHandled(OrvexNet::CollisionResolution resolution);

  // What waits for the player's answer, or none.
  Engine::Ptr<OrvexNet::ConflictArgs> _conflictArgs;
  Engine::Ptr<OrvexNet::CollisionArgs> _collisionArgs;
  Engine::Listeners _listeners;
};

}  // namespace Zal
