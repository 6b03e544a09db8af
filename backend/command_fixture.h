// For tests of what the server does: its commands without a connection, for a player as far as the test
// wants.
//
//   class EvolutionTest : public CommandFixture {
//    protected:
//     EvolutionTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {}
//   };
//
//   EvolveCreature_Request request;
//   request.CreatureUID = "mossback";
//   request.NumberOfEvolution = 1;
//   EXPECT_EQ(Ask(request).Result, CommandResults::OK);
//   Look([](Account& player) { EXPECT_EQ(player.Get<Creatures>().Find("mossback")->Level, 13); });
//   World->Clock.Advance(Orvex::TimeSpan::FromHours(8));
#pragma once
#include <gtest/gtest.h>

#include "backend/accounts/identities.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/live_events.h"
#include "backend/framework/login.h"
#include "backend/player/resources.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"
#include "engine/files/temporary_folder.h"
#include "engine/testing/test_day.h"

namespace Backend {

class CommandFixture : public testing::Test {
 protected:
  explicit CommandFixture(const Beginning& beginning = {.HasTeam = false}) {
    World->NewPlayers = beginning;
    Player = Join("ann");
  }

  // A further player, who is there as the first one is.
  Engine::Ptr<Session> Join(const std::string& name) {
    const auto session = Engine::New<Session>(
        World, [this, name](const std::string& command, const Engine::Ptr<GameServerMap>& event) {
          const bool isRepeated = command == Zal::CommandIds::RELIABLE_MESSAGE;
          Pushed[name].emplace_back(isRepeated ? event->Get<std::string>("mk") : command,
                                    isRepeated ? event->Get<Engine::Ptr<GameServerMap>>("msg") : event);
        });
    World->Act([&] { session->LogIn(LogInWith(*World, {Claim::VISITOR, name, "key"})); });
    return session;
  }

  // The answer as the client reads it, which fails the test when it lacks a field. A critical request, or one with a number of its
  // own, counts as a new one each time unless it says which it is. What has succeeded is then asked once more, as if the answer had
  // been lost with the line: whoever is refused then, or pays or is paid again, fails the test as well.
  template <class Request>
  typename Request::ResponseType Ask(Request request, Engine::Ptr<Session> player = nullptr) {
    if constexpr (std::derived_from<Request, Zal::ICriticalRequest>) {
      if (request.KeyTimeStamp == 0) request.KeyTimeStamp = ++_keyTime;
    }
    if constexpr (std::derived_from<Request, Zal::IOperationRequest>) {
      if (request.OperationUID == 0) request.OperationUID = ++_keyTime;
    }
    const std::string& id = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id;
    Session& session = player ? *player : *Player;
    const GameServerMap sent = *OrvexNet::SfcSerializer::ToMap(request);
    GameServerMap answer = *Commands.Run(session, id, sent);
    if constexpr (std::derived_from<typename Request::ResponseType, Zal::ICommand_Response_Results>) {
      const bool isDone = answer.Get<std::string>("r") == Zal::CommandResults::OK;
      if (isDone && session.Player && !HasOwnWay(id)) RepeatInNextSession(session.Player, id, sent);
    }
    answer["s"] = int64_t(0);
    answer["re"] = "O";
    typename Request::ResponseType response;
    OrvexNet::SfcSerializer::InitializeObject(response, answer);
    return response;
  }
  // Reads or changes what the server knows of the player.
  void Look(const std::function<void(Account&)>& at) {
    Player->Player->Act([&] { at(*Player->Player); });
  }
  // Waits until a live event of this name begins, and answers its id.
  std::string GoToEvent(const std::string& name) {
    const int64_t now = World->Clock.Time(), FAR = 62 * Orvex::MS_PER_DAY;
    std::optional<OrvexNet::ScheduledEvent> next;
    for (const auto& event : World->Data.Schedule().During(now, now + FAR))
      if (event.Name == name && event.Start > now && (!next || event.Start < next->Start)) next = event;
    World->Clock.Advance(Orvex::TimeSpan::FromMilliseconds(next.value().Start - now));
    return next->TrackingId;
  }

  const Engine::TemporaryFolder Folder;
  const Engine::Ptr<Backend::World> World = Engine::New<Backend::World>(Folder, Engine::Folder("assets"), 1);
  CommandTable Commands = AllCommands();
  Engine::Ptr<Session> Player;
  // What the server said unasked, by player; without the envelopes of what it repeats.
  std::map<std::string, std::vector<std::pair<std::string, Engine::Ptr<GameServerMap>>>> Pushed;

 private:
  // These have ways of their own: whoever fights goes back into his battle, a payment is known by its receipt, and developers see
  // what they have done.
  static bool HasOwnWay(const std::string& id) {
    using Ids = Zal::CommandIds;
    static const std::set<std::string> KNOWN{Ids::CREATE_MATCH,        Ids::ACTION_CHOICE,
                                             Ids::REPLACEMENT_CHOICE,  Ids::REGISTER_PAYMENT,
                                             Ids::CHEAT_ACCELERATE_ED, Ids::DEBUG_ADD_MENTOR_OR_MENTEE};
    return KNOWN.contains(id);
  }

  // Of what that does, nothing stays.
  void RepeatInNextSession(const Engine::Ptr<Account>& player, const std::string& id,
                           const GameServerMap& request) {
    struct Undone {};
    const auto next = Engine::New<Session>(World, [](const auto&...) {});
    next->Player = player;
    const auto luck = World->Random;
    try {
      player->Act([&] {
        const auto before = player->Get<Resources>().Amounts;
        EXPECT_EQ(Commands.Run(*next, id, request)->Get<std::string>("r"), Zal::CommandResults::OK)
            << id << " is refused because it has succeeded";
        EXPECT_EQ(player->Get<Resources>().Amounts, before) << id << " counts twice";
        throw Undone();
      });
    } catch (const Undone&) {
    }
    World->Random = luck;
  }

  int64_t _keyTime = 0;
};

}  // namespace Backend
