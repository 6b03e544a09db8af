// How a player founds an alliance, and changes and ends his own. GuildActions (social/alliance) asks for it.
#pragma once
#include "net/services/guild_records.h"

namespace OrvexNet {

// The alias and description have to pass GuildTexts, and the icon id has to lie between 0 and 2^53
// - 1.
struct CreateGuildBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string GuildAlias, GuildDescription;
  int64_t GuildIconId = 0;
  // Unset or empty for no location, otherwise three bytes.
  std::optional<std::string> LocationCode;
  std::optional<GuildType> Type;
};
struct CreateGuildResponse : Engine::Object {
  // The values count from 0 and are what NamesOf and NOT_CREATED go by. A new reason needs its
  // code and its text at the same place.
  enum class FailureReason : int32_t {
    GuildAliasAlreadyExist,
    AliasContainsUnallowedCharacter,
    DescriptionContainsUnallowedCharacter,
    PlayerAlreadyInAGuild,
    CountryCodeIsNotAllowed
  };
  void Describe(Engine::Fields& fields) override;
  // Stays 0 when the answer brings no id, so look at Failure first, as OnCreated does before it
  // takes the id over.
  int64_t GuildId = 0;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(CreateGuildResponse::FailureReason);
class CreateGuildRequest : public WebServiceCall<CreateGuildBody, CreateGuildResponse> {
 public:
  CreateGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "createGuild") {}
};

// Carries the whole description of the guild, not just the differences. Alias, description and
// icon are checked every time, so whoever changes only the icon has to fill in the present texts
// as well.
struct EditGuildBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t GuildId = 0;
  std::string GuildAlias, GuildDescription;
  int64_t GuildIconId = 0;
  std::optional<std::string> LocationCode;
};
// Eight values, matched one to one by the codes in NamesOf and the texts in NOT_EDITED.
enum class EditGuildFailure : int32_t {
  NoUpdateRemaining,
  IsNotAuthorized,
  LastAliasPending,
  AliasAlreadyExists,
  AliasUnallowedCharacter,
  DescriptionUnallowedCharacter,
  InvalidCountryCode,
  TooManyChangesRefused
};
std::span<const Engine::EnumerationName> NamesOf(EditGuildFailure);
// Failure comes from GuildAnswer. While it is empty the edit counts as done, and OnEdited carries
// the new alias and icon into the kept answer.
struct EditGuildResponse : GuildAnswer<EditGuildFailure> {};
class EditGuildRequest : public WebServiceCall<EditGuildBody, EditGuildResponse> {
 public:
  EditGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "editGuild") {}
};

// People and words may forbid a name or a description: this tells what has become of those asked for last.
struct GetGuildChangeStateResponse : Engine::Object {
  enum class State : int32_t { NotFound, Validated, PendingValidation, Refused };
  void Describe(Engine::Fields& fields) override;
  // The alias and the description are judged apart, so one may be Validated while the other is
  // still PendingValidation. Both start as NotFound.
  State Alias = State::NotFound, Description = State::NotFound;
};
std::span<const Engine::EnumerationName> NamesOf(GetGuildChangeStateResponse::State);
class GetGuildChangeState : public WebServiceCall<NoBody, GetGuildChangeStateResponse> {
 public:
  GetGuildChangeState()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "currentGuildChangeState") {}
};

struct EditGuildSettingBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  // A body whose type nobody sets asks for an open guild.
  GuildType Type = GuildType::Open;
  int64_t GuildId = 0;
};
enum class EditGuildSettingFailure : int32_t { IsNotAuthorized, IsNotInGuild, UserNotInGuild };
std::span<const Engine::EnumerationName> NamesOf(EditGuildSettingFailure);
struct EditGuildSettingResponse : GuildAnswer<EditGuildSettingFailure> {};
class EditGuildSettingRequest : public WebServiceCall<EditGuildSettingBody, EditGuildSettingResponse> {
 public:
  EditGuildSettingRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "editGuildSetting") {}
};

struct DeleteGuildBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  // Has to be filled in: DELETION passes it to ValidateGuildId.
  int64_t GuildId = 0;
};
enum class DeleteGuildFailure : int32_t { IsNotAuthorized, IsNotInGuild };
std::span<const Engine::EnumerationName> NamesOf(DeleteGuildFailure);
// An empty Failure makes OnLeft drop the guild from the kept answer.
struct DeleteGuildResponse : GuildAnswer<DeleteGuildFailure> {};
class DeleteGuildRequest : public WebServiceCall<DeleteGuildBody, DeleteGuildResponse> {
 public:
  DeleteGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "deleteGuild") {}
};

// What of somebody else's alliance shouldn't be.
struct ReportGuildBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t OffenderGuildId = 0;
  std::string Category;
  // Sent along with the id so that the report concerns the texts as the reporter saw them, which
  // may have changed meanwhile.
  std::string GuildAlias, GuildDescription;
  std::optional<std::string> AdditionalInformation;
};
// By the texts in NOT_REPORTED, PartiallyOutOfDate means that exactly one of alias and description
// is out of date. ErrorReporting covers a guild that wasn't found or a text that has already been
// changed.
enum class ReportGuildFailure : int32_t { ErrorReporting, PartiallyOutOfDate };
std::span<const Engine::EnumerationName> NamesOf(ReportGuildFailure);
struct ReportGuildResponse : GuildAnswer<ReportGuildFailure> {};
class ReportGuildRequest : public WebServiceCall<ReportGuildBody, ReportGuildResponse> {
 public:
  ReportGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "reportGuild") {}
};

}  // namespace OrvexNet
