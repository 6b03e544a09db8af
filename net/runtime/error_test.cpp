#include "net/runtime/error.h"

#include <gtest/gtest.h>

namespace OrvexNet {

enum class RequestErrorReason : uint16_t { Unknown, Http = 5 };
constexpr std::array<Engine::EnumerationName, 2> REQUEST_REASONS = {{{0, "Unknown"}, {5, "Http"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(RequestErrorReason) { return REQUEST_REASONS; }
enum class HttpErrorReason : uint16_t { Last = 65535 };

struct HttpError : Error<HttpErrorReason> {
  using Error::Error;
  uint16_t ModuleErrorCode() const override { return 3; }
};
struct RequestError : Error<RequestErrorReason> {
  using Error::Error;
  uint16_t ModuleErrorCode() const override { return 1; }
  Engine::Ptr<IError> InnerError() const override { return Inner; }
  Engine::Ptr<IError> Inner;
};

namespace {

TEST(ErrorTest, NamesEveryReasonOfTheChain) {
  RequestError error(RequestErrorReason::Http, "no answer");
  EXPECT_EQ(error.GetHierarchicalErrorCode(), "O1-5");
  error.Inner = Engine::New<HttpError>(HttpErrorReason::Last, "gone");
  error.StackTrace = "at home";
  EXPECT_EQ(error.GetErrorCode(), "O1-5");
  EXPECT_EQ(error.GetIdentifier(), "OrvexNet_RequestError_Http");

  const std::string line = std::string(53, '-') + "\n";
  const std::string outer = "Error O1-5-65535: OrvexNet_RequestError_Http_65535\n";
  const std::string inner = "Error O3-65535: OrvexNet_HttpError_65535\n";
  EXPECT_EQ(error.ToText(Orvex::LogLevel::Info), line + outer + line);
  EXPECT_EQ(error.ToText(),
            line + outer + "Message: no answer\nNested error:\n" + inner + "Message: gone\n" + line);
  EXPECT_EQ(error.ToText(Orvex::LogLevel::Trace),
            line + outer + "Message: no answer\nStackTrace:\nat home\nNested error:\n" + inner +
                "Message: gone\nStackTrace:\n\n" + line);
}

}  // namespace
}  // namespace OrvexNet
