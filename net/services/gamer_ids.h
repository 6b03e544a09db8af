// Under which names players are known, as the web services tell it: a name that the player has chosen, or the server until
// then, with "#" and four digits. GamerIdProvider (social/) asks them for the game.
#pragma once
#include "net/runtime/cache_handler.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct GetGamerIdResponse : Engine::Object {
  // What became of the name that the player asked for last.
  enum class State : int32_t { NotFound, Validated, PendingValidation, Refused, Reset };
  void Describe(Engine::Fields& fields) override;
  State Status = State::NotFound;
  int32_t RemainingChanges = 0;
  std::string ValidatedGamerId;
  int64_t IconId = 0;
};
std::span<const Engine::EnumerationName> NamesOf(GetGamerIdResponse::State);
// The player's own.
class GetGamerId : public WebServiceCall<NoBody, GetGamerIdResponse> {
 public:
  GetGamerId() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "accountGamerId") {}
};

struct GetGamerIdsBody : Engine::Object {
  static constexpr size_t MOST = 100;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
struct GamerIdEntry {
  void Describe(Engine::Fields& fields);
  std::string ValidatedGamerId;
  int64_t AccountId = 0;
  int32_t IconId = 0;
};
struct GetGamerIdsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GamerIdEntry> List;
};
// The player's own name stands in while the server asks for patience, until he changes something about it.
CacheModule GamerIdCaches();

// Those of others.
class GetGamerIds : public WebServiceCall<GetGamerIdsBody, GetGamerIdsResponse> {
 public:
  GetGamerIds() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "cachedAccountGamerIds") {}
};

// --- Another name, which people or words may forbid. GetGamerIdChangeState tells what became of it.

struct ChangeGamerIdBody : Engine::Object {
  static constexpr size_t SHORTEST = 3, LONGEST = 16;  // of ASCII letters and digits
  static bool IsAllowed(char letter);
  void Describe(Engine::Fields& fields) override;
  std::string Alias;
  std::optional<int32_t> IconId;
};
// Throws when the server would refuse the name in any case.
void ValidateAlias(const ChangeGamerIdBody& body);

struct ChangeGamerIdResponse : Engine::Object {
  enum class State : int32_t {
    Created,
    Updated,
    TooManyChanges,
    Burnt,  // taken
    Forbidden,
    OtherChangePending,
    TooManyAliasRefused
  };
  void Describe(Engine::Fields& fields) override;
  std::string GamerId;
  State Result = State::Created;
};
std::span<const Engine::EnumerationName> NamesOf(ChangeGamerIdResponse::State);
class ChangeGamerId : public WebServiceCall<ChangeGamerIdBody, ChangeGamerIdResponse> {
 public:
  ChangeGamerId() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "changeAccountGamerId") {}
};

struct ChangeGamerIdIconIdBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int32_t IconId = 0;
};
struct ChangeGamerIdIconIdResponse : Engine::Object {
  enum class State : int32_t { NotFound, Updated };
  void Describe(Engine::Fields& fields) override;
  State Result = State::NotFound;
};
std::span<const Engine::EnumerationName> NamesOf(ChangeGamerIdIconIdResponse::State);
// The picture beside the name.
class ChangeGamerIdIconId : public WebServiceCall<ChangeGamerIdIconIdBody, ChangeGamerIdIconIdResponse> {
 public:
  ChangeGamerIdIconId()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "changeAccountGamerIdIconId") {}
};

struct GetGamerIdChangeStateResponse : Engine::Object {
  using State = GetGamerIdResponse::State;  // never Reset
  void Describe(Engine::Fields& fields) override;
  State Status = State::NotFound;
};
class GetGamerIdChangeState : public WebServiceCall<NoBody, GetGamerIdChangeStateResponse> {
 public:
  GetGamerIdChangeState()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "currentAccountGamerIdChangeState") {}
};

// --- A name that offends

struct ReportGamerIdBody : Engine::Object {
  static constexpr size_t SHORTEST_INFO = 20, LONGEST_INFO = 500;  // in 16-bit units, as players see lengths
  void Describe(Engine::Fields& fields) override;
  std::string OffenderGamerId;
  int64_t OffenderAccountId = 0;
  std::string Category;  // in the player's language
  std::string AdditionalInfo;
};
struct ReportGamerIdResponse : Engine::Object {
  enum class Outcome : int32_t { BadFormat, OutOfDate, Success };
  void Describe(Engine::Fields& fields) override;
  Outcome Result = Outcome::BadFormat;
};
std::span<const Engine::EnumerationName> NamesOf(ReportGamerIdResponse::Outcome);
class ReportGamerId : public WebServiceCall<ReportGamerIdBody, ReportGamerIdResponse> {
 public:
  ReportGamerId() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "reportGamerId") {}
};

}  // namespace OrvexNet
