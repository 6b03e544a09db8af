#include "backend/framework/world.h"

#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "backend/framework/login.h"
#include "backend/framework/rules.h"
#include "backend/framework/session.h"
#include "engine/core/log.h"

namespace Backend {

using Engine::Ptr;

namespace {

// Until there is room on the disk.
constexpr auto TIME_TO_THE_NEXT_TRY = Orvex::TimeSpan::FromMilliseconds(1000);

}  // namespace

World::World(const Engine::Folder& folder, Engine::Folder package, int32_t seed)
    : States(folder), Data(std::move(package)), Random(seed) {
  Area::AddAll(Deeds);
  Area::AddAll(Answers);
  Clock.Run = [this](const Clock::Action& action) {
    try {
      Act([&] {
        // Nobody would ask for it again.
        States.KeepUntilSaved();
        action();
      });
    } catch (const std::exception& error) {
      Engine::LogWarning("Backend", std::string("What was due can't be done: ") + error.what());
    }
  };
}

void World::Act(const std::function<void()>& action) {
  const Rules rules(*this);
  Change(action);
}

void World::Change(const std::function<void()>& change) {
  States.Change(change);
  if (!States.HasUnsaved() || std::exchange(_triesToSave, true)) return;
  Clock.After(TIME_TO_THE_NEXT_TRY, [this] { _triesToSave = false; });
}

Ptr<Account> World::FindAccount(int64_t id) {
  return States.Find<Login>(std::to_string(id)) ? Engine::New<Account>(*this, id) : nullptr;
}

Ptr<Session> World::FindSession(int64_t account) const {
  const auto place = Players.find(account);
  return place == Players.end() ? nullptr : place->second.Lock();
}

void Account::Act(const std::function<void()>& action) {
  const Rules rules(*this);
  World.Change(action);
}

}  // namespace Backend
