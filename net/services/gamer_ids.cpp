#include "net/services/gamer_ids.h"

#include <algorithm>

#include "engine/fields/fields.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet {

using Engine::Optional;

std::span<const Engine::EnumerationName> NamesOf(GetGamerIdResponse::State) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "n"}, {1, "v"}, {2, "p"}, {3, "r"}, {4, "c"}};
  return NAMES;
}

std::span<const Engine::EnumerationName> NamesOf(ChangeGamerIdResponse::State) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "c"}, {1, "u"}, {2, "t"}, {3, "b"},
                                                      {4, "f"}, {5, "a"}, {6, "d"}};
  return NAMES;
}

void GetGamerIdResponse::Describe(Engine::Fields& fields) {
  fields("latestAliasChangeStatus", Status);
  fields("nbUpdateRemaining", RemainingChanges);
  fields("validatedGamerId", ValidatedGamerId);
  fields("accountGamerIdIconId", IconId);
}

void GetGamerIdsBody::Describe(Engine::Fields& fields) { fields("webResourceIds", AccountIds); }

void GamerIdEntry::Describe(Engine::Fields& fields) {
  fields("validatedGamerId", ValidatedGamerId);
  fields("collectionWebResourceId", AccountId);
  fields("accountGamerIdIconId", IconId);
}

void GetGamerIdsResponse::Describe(Engine::Fields& fields) { fields("collectionData", List); }

void ChangeGamerIdBody::Describe(Engine::Fields& fields) {
  fields("alias", Alias);
  fields("accountGamerIdIconId", IconId, Optional{});
}

void ChangeGamerIdResponse::Describe(Engine::Fields& fields) {
  fields("gamerId", GamerId);
  fields("result", Result);
}

std::span<const Engine::EnumerationName> NamesOf(ChangeGamerIdIconIdResponse::State) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "n"}, {1, "u"}};
  return NAMES;
}

void ChangeGamerIdIconIdBody::Describe(Engine::Fields& fields) { fields("accountGamerIdIconId", IconId); }

void ChangeGamerIdIconIdResponse::Describe(Engine::Fields& fields) { fields("result", Result); }

void GetGamerIdChangeStateResponse::Describe(Engine::Fields& fields) {
  fields("currentAccountGamerIdChangeState", Status);
}

void ReportGamerIdBody::Describe(Engine::Fields& fields) {
  fields("offenderGamerId", OffenderGamerId);
  fields("offenderAccountId", OffenderAccountId);
  fields("category", Category);
  fields("additionnalInformation", AdditionalInfo);
}

std::span<const Engine::EnumerationName> NamesOf(ReportGamerIdResponse::Outcome) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "f"}, {1, "o"}, {2, "s"}};
  return NAMES;
}

void ReportGamerIdResponse::Describe(Engine::Fields& fields) { fields("result", Result, Optional{}); }

// --- Checks

bool ChangeGamerIdBody::IsAllowed(char letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
         (letter >= 'a' && letter <= 'z');
}

void ValidateAlias(const ChangeGamerIdBody& body) {
  const size_t length = body.Alias.size();
  if (length < ChangeGamerIdBody::SHORTEST)
    throw Engine::FormatError(
        Orvex::Format("Alias length {0} must be greater or equal than {1}", length, body.SHORTEST));
  if (length > ChangeGamerIdBody::LONGEST)
    throw Engine::FormatError(
        Orvex::Format("Alias length {0} must be lower or equal than {1}", length, body.LONGEST));
  if (!std::ranges::all_of(body.Alias, &ChangeGamerIdBody::IsAllowed))
    throw Engine::FormatError(Orvex::Format("Alias \"{0}\" contains invalid characters.", body.Alias));
}

namespace {

void ValidateAccounts(const GetGamerIdsBody& body) {
  if (body.AccountIds.size() > GetGamerIdsBody::MOST)
    throw Engine::FormatError(
        Orvex::Format("Account Id list cannot have more than than {0} items.", GetGamerIdsBody::MOST));
}

void ValidateIcon(const ChangeGamerIdIconIdBody& body) {
  constexpr int32_t MOST = 63535;
  if (body.IconId < 0 || body.IconId > MOST)
    throw Engine::FormatError(
        Orvex::Format("Icon Id {0} must be between {1} and {2}.", body.IconId, 0, MOST));
}

void ValidateReport(const ReportGamerIdBody& body) {
  if (body.OffenderGamerId.empty()) throw Engine::FormatError("An offender gamer Id must be provided.");
  if (body.OffenderAccountId < 1)
    throw Engine::FormatError(
        Orvex::Format("Offender account Id {0} must be positive.", body.OffenderAccountId));
  if (body.Category.empty()) throw Engine::FormatError("A category must be provided.");
  if (body.AdditionalInfo.empty()) throw Engine::FormatError("An additional info must be provided.");
  const auto length = static_cast<size_t>(Orvex::Utf16Length(body.AdditionalInfo));
  if (length < ReportGamerIdBody::SHORTEST_INFO)
    throw Engine::FormatError(
        Orvex::Format("The additional info must have {0} characters minimum.", body.SHORTEST_INFO));
  if (length > ReportGamerIdBody::LONGEST_INFO)
    throw Engine::FormatError(
        Orvex::Format("The additional info must have {0} characters maximum.", body.LONGEST_INFO));
}

const Validator<ReportGamerIdBody> REPORT(&ValidateReport);
const Validator<ChangeGamerIdIconIdBody> ICON(&ValidateIcon);
const Validator<ChangeGamerIdBody> ALIAS(&ValidateAlias);
const Validator<GetGamerIdsBody> ACCOUNTS(&ValidateAccounts);

// --- What is kept of his own name

template <class Body, class Response>
bool Forget(const Engine::Ptr<Body>&, const Engine::Ptr<Response>&, CacheEntry& entry) {
  entry.Object = nullptr;
  return true;
}

bool ForgetDecided(const Engine::Ptr<NoBody>& body, const Engine::Ptr<GetGamerIdChangeStateResponse>& answer,
                   CacheEntry& entry) {
  return answer->Status != GetGamerIdResponse::State::PendingValidation && Forget(body, answer, entry);
}

}  // namespace

CacheModule GamerIdCaches() {
  using Declaration = ObserverDeclaration;
  using Own = GetGamerIdResponse;
  return {{CacheableType::Of<Own>({Persistence::Disk, Scope::User, LoadCondition::OnThrottled})},
          {Declaration::Write<ChangeGamerIdResponse, Own>(&Forget<ChangeGamerIdBody, ChangeGamerIdResponse>),
           Declaration::Write<ChangeGamerIdIconIdResponse, Own>(
               &Forget<ChangeGamerIdIconIdBody, ChangeGamerIdIconIdResponse>),
           Declaration::Write<GetGamerIdChangeStateResponse, Own>(&ForgetDecided)}};
}

}  // namespace OrvexNet
