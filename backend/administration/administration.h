// How operators change the game's data on a running server, and keep players out: web services under host names of their
// own, one each for options, for options of single accounts, and for those who sign in.
//
// Whoever can read its file in the server's folder may sign in: it tells where the services are, and the password.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "backend/framework/web_server.h"
#include "backend/framework/world.h"
#include "base/json/json_value.h"
#include "data/manager/data_files.h"

namespace Backend {

class Administration {
 public:
  static constexpr const char* ACCESS = "administration.json";
  // Contents of options are long.
  static constexpr size_t LARGEST_BODY = 64 << 20;
  // Others than those who have signed in send short requests only.
  size_t LargestBody(const WebRequest& head) const;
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
  bool IsSignedIn(const WebRequest& request) const;
  // The options of everybody, or those of accounts.
  Orvex::JsonValue AnswerOptions(const std::string& command, const WebRequest& request, bool areOfAccounts);

  Engine::Folder _folder;
  const Engine::Ptr<World> _world;
  std::optional<Zal::DataFiles> _files;  // listed when they are first needed
  std::map<std::string, const Zal::AuthoredType*>
      _classes;  // of the records in them, as far as somebody has asked
  std::string _password;
  std::map<std::string, int64_t> _tokens;  // until when they hold
};

}  // namespace Backend
