// What client and game server say to one another so that several players come to one server: see go_to_same_server.h.
#pragma once
#include <string>
#include <vector>

#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

class GtssRequestIn : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Uuid;
  int64_t TimeOut = 0;  // milliseconds
};
class GtssRequestOut : public SfcRequestFor<GtssRequestIn> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
  std::string State;
};

// Pushed to those who are asked.
class GtssRequestForward : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t RequestMaker = 0;
  std::vector<int64_t> DestinationIds;
  std::string State;
  std::string Uuid;
  int64_t TimeOut = 0;
};

class GtssResponseIn : public SfcResponse {};
class GtssResponseOut : public SfcRequestFor<GtssResponseIn> {
 public:
  static constexpr const char* YES = "Y";
  static constexpr const char* NO = "N";

  void Describe(Engine::Fields& fields) override;
  int64_t RequestMaker = 0;
  std::string Answer;
  std::string State;
  std::string Uuid;
};

struct GtssAnswer {
  void Describe(Engine::Fields& fields);
  std::string State;
  int64_t AccountId = 0;
  std::string Answer;
};
// Pushed to all of them, and to who has asked, when everybody has answered or the time is up.
class GtssResponseForward : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t RequestMaker = 0;
  std::string Uuid;
  std::string Token;  // opens a session on the common server; empty for who is there already
  std::vector<GtssAnswer> Answers;
};

class GtssCancelResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  bool Result = false;
};
class GtssCancel : public SfcRequestFor<GtssCancelResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Uuid;
};

}  // namespace OrvexNet
