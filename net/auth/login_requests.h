// The commands with which a session begins, one for each kind of account.
#pragma once
#include "engine/fields/fields.h"
#include "net/auth/credentials.h"
#include "net/protocol/session_login.h"

namespace OrvexNet {

template <class Identity>
class LoginResponse : public BaseLoginResponse {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("sr", RefreshToken, Engine::Optional{});
    BaseLoginResponse::Describe(fields);
  }
  // For Apple's next sign-in.
  std::string RefreshToken;
};

template <class Identity>
class LoginRequest : public BaseLoginRequestFor<LoginResponse<Identity>> {
 public:
  void Describe(Engine::Fields& fields) override {
    Credential.Describe(fields);
    BaseLoginRequest::Describe(fields);
  }
  bool IsValid() override { return Credential.IsComplete() && BaseLoginRequest::IsValid(); }

  Identity Credential;
};

using LoginVisitorRequest = LoginRequest<VisitorIdentity>;

}  // namespace OrvexNet
