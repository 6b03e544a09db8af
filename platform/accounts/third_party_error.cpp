#include "platform/accounts/third_party_error.h"

#include "base/values/text.h"
#include "engine/core/log.h"

namespace Zal {

std::span<const Engine::EnumerationName> NamesOf(ThirdPartyAuthenticationErrorReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "Unknown"},        {1, "Canceled"},
                                                      {2, "NotInitialized"}, {3, "Authentication"},
                                                      {4, "Token"},          {5, "Revoke"}};
  return NAMES;
}

namespace {

OrvexNet::OutsideLoginException::Step StepOf(ThirdPartyAuthenticationErrorReason reason) {
  using enum OrvexNet::OutsideLoginException::Step;
  if (reason == ThirdPartyAuthenticationErrorReason::NotInitialized) return Initialization;
  return reason == ThirdPartyAuthenticationErrorReason::Token ? Token : Login;
}

}  // namespace

ThirdPartyAuthenticationException::ThirdPartyAuthenticationException(
    std::string_view service, const ThirdPartyAuthenticationError& error)
    : OutsideLoginException(StepOf(error.Reason()), error.Message(), error.Exception(),
                            error.GetHierarchicalErrorCode()) {
  Engine::LogWarning("Accounts", Orvex::Format("{0} failed:\n{1}", service, error.ToText()));
}

ThirdPartyAuthenticationException ThirdPartyAuthenticationException::Caught(
    std::string_view service, ThirdPartyAuthenticationErrorReason reason) {
  const std::exception_ptr failure = std::current_exception();
  return {service, ThirdPartyAuthenticationError(reason, Engine::Describe(failure), failure)};
}

}  // namespace Zal
