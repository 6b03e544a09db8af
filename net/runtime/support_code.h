// For exceptions behind which there is an error with a code (error.h): popups that explain the failure name it, so that the
// player can tell it to support.
#pragma once
#include <string>

namespace OrvexNet {

class HasSupportCode {
 public:
  virtual ~HasSupportCode() = default;
  const std::string SupportCode;  // "O1-5-5"

 protected:
  explicit HasSupportCode(std::string code) : SupportCode(std::move(code)) {}
};

}  // namespace OrvexNet
