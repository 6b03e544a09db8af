// From the handshake to a session: time, login, rate limits, the player's sign-ins.
#include "backend/session.h"
#include "base/support/guid.h"

namespace Backend {

namespace {

using Needs = CommandTable::Needs;

Fields LogIn(Session& session, const Fields& request) {
  const std::string name = request.Get<std::string>("vn"), secret = request.Get<std::string>("vs");
  Account* account =
      name.empty() || secret.empty() ? nullptr : session.World.Accounts.LogInVisitor(name, secret);
  if (!account) return {{"r", "C"}};

  const bool isNew = account->SessionCount == 0;
  const int64_t now = session.World.Now(), lastLogin = isNew ? now : account->LastLogin;
  account->SessionCount++;
  account->LastLogin = now;
  session.Player = account;
  session.VisitorSecret = secret;
  session.Salt = Orvex::Guid::NewGuid().ToText();
  session.Push("c.gtk", {{"tk", Orvex::Guid::NewGuid().ToText()}, {"s", account->SessionCount}});
  return {{"r", "S"},
          {"na", isNew},
          {"t", now},
          {"ll", lastLogin},
          {"a", account->Id},
          {"sa", session.Salt},
          {"c", "C" + std::to_string(account->Id)},
          {"oo", int64_t(1)},
          {"pl", account->State.Get<int64_t>("level", 1)},
          {"ts", account->State.Get<int64_t>("spent")},
          {"ld", request.Get<std::string>("du")},
          {"ns", account->SessionCount},
          {"si", account->SessionCount}};
}

Fields Credentials(Session& session, const Fields&) {
  const Fields visitor{{"vn", session.Player->VisitorName}, {"vs", session.VisitorSecret}};
  return {{"cv", Engine::New<Fields>(visitor)}};
}

}  // namespace

void AddLoginCommands(CommandTable& commands) {
  commands.Add(
      "c.gt",
      [](Session& session, const Fields&) -> Fields {
        return {{"t", session.World.Now()}};
      },
      Needs::Nothing);
  commands.Add("c.lv", &LogIn, Needs::Nothing);
  // Nothing is limited here.
  commands.Add("c.r", [](Session&, const Fields&) -> Fields { return {{"l", OrvexNet::SessionList()}}; });
  commands.Add("c.ea", &Credentials);
  commands.Add("c.ev", [](Session&, const Fields&) -> Fields { return {{"r", "S"}}; });
  commands.Add("c.gi", [](Session& session, const Fields& request) -> Fields {
    session.Player->State["birth"] = request.Get<int64_t>("b");
    return {};
  });
}

}  // namespace Backend
