// How developers change the game's data on a running server: web services under host names of their own, one each for
// options, for options of single accounts, and for those who sign in. Only a developers' server has them.
//
// Whoever can read its file in the server's folder may sign in: it tells where the services are, and the password.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "backend/framework/web_server.h"
#include "backend/framework/world.h"
#include "base/json/json_value.h"

namespace Backend {

class Administration {
 public:
  static constexpr const char* ACCESS = "administration.json";
  // Contents of options are long.
  static constexpr size_t LARGEST_BODY = 64 << 20;
  // The server's certificate must name them.
  static std::vector<std::string> Hosts();

  // With the password of the last time, when there is one.
  Administration(Engine::Folder folder, Engine::Ptr<World> world);
  void TellAccess(uint16_t port, const std::string& authorityFile);

  // Whether the request is for one of these services.
  static bool IsFor(const WebRequest& request);
  WebAnswer Answer(const WebRequest& request);

 private:
  WebAnswer AnswerWho(const std::string& command, const WebRequest& request);
  std::string NewToken();
  bool IsSignedIn(const WebRequest& request);
  // The options of everybody, or those of accounts.
  Orvex::JsonValue AnswerOptions(const std::string& command, const WebRequest& request, bool areOfAccounts);

  Engine::Folder _folder;
  const Engine::Ptr<World> _world;
  std::string _password;
  std::map<std::string, int64_t> _tokens;  // until when they hold
};

}  // namespace Backend
