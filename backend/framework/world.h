// What all players of a server share. Lives as long as the server and each of their sessions. Belongs to the server's
// thread.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "backend/framework/answers.h"
#include "backend/framework/beginning.h"
#include "backend/framework/clock.h"
#include "backend/framework/deeds.h"
#include "backend/framework/forward.h"
#include "backend/framework/game_data.h"
#include "backend/framework/states.h"
#include "base/values/seeded_random.h"

namespace Backend {

class World : public Engine::Object, public std::enable_shared_from_this<World> {
 public:
  // Where the state is, and the data that ships with the client. A seed gives the same luck each time.
  World(const Engine::Folder& folder, Engine::Folder package, int32_t seed);

  // Does something on behalf of nobody: reads and changes state, follows links. All that the server does, it
  // does within here, or within Account::Act.
  void Act(const std::function<void()>& action);
  // Also for players who aren't there; none when there is no such account.
  Engine::Ptr<Account> FindAccount(int64_t id);
  // None for a player who isn't there.
  Engine::Ptr<Session> FindSession(int64_t account) const;

  Backend::States States;
  GameData Data;
  Backend::Clock Clock;
  // The one source of luck, so that a test can give the same each time.
  Orvex::SeededRandom Random;
  Backend::Deeds Deeds;
  Backend::Answers Answers;

  Beginning NewPlayers;
  std::string WebOrder;  // as Settings have it, until it is delivered
  bool IsForDevelopers = false;
  float BattlePace = 1;

  // What lasts only as long as the server, such as running battles: a class of the feature's own, made when it is first
  // asked for.
  template <class T>
  T& Live() {
    std::shared_ptr<void>& place = _live[typeid(T)];
    if (!place) place = std::make_shared<T>();
    return *static_cast<T*>(place.get());
  }

  // Who plays, by account.
  std::map<int64_t, Engine::WeakPtr<Session>> Players;
  // Where clients download content.
  std::string ContentUrl;
  // The servers have ended: nothing may change any more.
  bool HasEnded = false;

 private:
  friend class Account;
  void Change(const std::function<void()>& change);

  bool _triesToSave = false;
  std::unordered_map<std::type_index, std::shared_ptr<void>> _live;
};

}  // namespace Backend
