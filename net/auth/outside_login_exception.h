// The sign-in at another service failed, with an account of which a login was to begin. Whoever offers such a service
// throws it.
#pragma once
#include "engine/core/error.h"
#include "net/runtime/support_code.h"

namespace OrvexNet {

class OutsideLoginException : public Engine::Error, public HasSupportCode {
 public:
  enum class Step {
    Initialization,  // nobody is signed in there
    Token,           // it doesn't say who he is
    Login
  };
  const Step FailedStep;

 protected:
  OutsideLoginException(Step step, const std::string& message, std::exception_ptr cause,
                        std::string supportCode)
      : Error(message, std::move(cause)), HasSupportCode(std::move(supportCode)), FailedStep(step) {}
};

}  // namespace OrvexNet
