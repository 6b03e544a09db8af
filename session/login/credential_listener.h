// Lets the player decide when a login method that he adds belongs to another account, or his account has
// another one of the kind. Main thread.
#pragma once
#include "engine/core/listeners.h"
#include "net/auth/login_tasks.h"

namespace Zal {

class CredentialListener : public OrvexNet::ICredentialListener {
 public:
  CredentialListener();

  void OnConflict(const OrvexNet::ConflictArgs& args) override;
  void OnCollision(const OrvexNet::CollisionArgs& args) override;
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
