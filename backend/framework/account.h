// A player's account, whether he is there or not. It only names him: what is known of him are the states that
// features keep for him, each a struct of its own.
//
//   const int64_t coins = player.Get<Resources>().Of(SorvelResourceType::Softcash);
//
// See backend/framework/states.h for how to write one; backend/player/ has those that many use.
#pragma once
#include "backend/framework/world.h"
#include "net/protocol/sfc_response.h"

namespace Backend {

class Account : public Engine::Object {
 public:
  Account(Backend::World& world, int64_t id) : Id(id), World(world) {}

  const int64_t Id;
  Backend::World& World;

  // A new one when he has none yet. It is there until the command ends.
  template <class T>
  T& Get() {
    return World.States.Get<T>(std::to_string(Id));
  }
  // Whatever asks for them afterwards finds new ones.
  template <class... T>
  void Forget() {
    (World.States.Remove<T>(std::to_string(Id)), ...);
  }
  // Tells all who count what players do.
  template <class Deed>
  void Did(const Deed& deed) {
    World.Deeds.Tell(*this, deed);
  }
  // Does something on his behalf: the rules that are asked within are about him.
  void Act(const std::function<void()>& action);
  // Tells him something unasked, after the answer to the command that is being handled; later when he is away (outbox.h).
  void Push(const OrvexNet::SfcServerEvent& event) const;
};

}  // namespace Backend
