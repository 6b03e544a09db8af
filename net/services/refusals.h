// The test of answers that name what went wrong, if anything: the call fails and says why, and callers still find the
// reason. Each reason has its text, in the order of the enumeration:
//
//   constexpr std::string_view NOT_LEFT[] = {"IsNotAuthorized", "IsNotInGuild"};
//   const Validator<QuitGuildResponse> LEFT(&Refuse<NOT_LEFT>);
#pragma once
#include "net/webservices/validator_library.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

template <const auto& TEXTS, class Response>
void Refuse(const Response& response) {
  if (!response.Failure) return;
  const auto reason = static_cast<size_t>(*response.Failure);
  throw HttpResponseException(response, std::string(reason < std::size(TEXTS) ? TEXTS[reason] : "Refused."));
}

}  // namespace OrvexNet
