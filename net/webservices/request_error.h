// What can go wrong with a web-service request. Callers of the dispatcher get a RequestError; on the way
// there a failure is an exception that knows its reason.
#pragma once
#include "engine/core/error.h"
#include "net/runtime/error.h"
#include "net/webservices/http_request.h"

namespace OrvexNet {

// The numbers of both are part of the codes that support is told.
enum class RequestErrorReason : uint16_t {
  Unknown,
  BadSendState,
  Disabled,
  Internal,
  Token,
  Http,
  Parse,
  Timeout,
  TimeToLive,
  Canceled,
  ResponseValidation,
  RampDown,
  AccountBump,
  SessionNotFound,
  RequestValidation
};
std::span<const Engine::EnumerationName> NamesOf(RequestErrorReason);

enum class HttpErrorReason : uint16_t {
  UnexpectedServerState,
  BadRequest,
  Overload,
  Timeout,
  Forbidden,
  NotFound,
  ClientError,
  ServerError
};
std::span<const Engine::EnumerationName> NamesOf(HttpErrorReason);

// The server answered that it failed.
class HttpError : public Error<HttpErrorReason> {
 public:
  // The details and the code may be empty.
  HttpError(int64_t statusCode, HttpErrorReason reason, const std::string& details = "",
            const std::string& errorCode = "");
  // None for a success.
  static std::optional<HttpErrorReason> ParseStatusCode(int64_t statusCode);

  uint16_t ModuleErrorCode() const override { return 3; }
  void Write(std::string& text, Orvex::LogLevel verbosity) const override;

  const int64_t HttpStatusCode;
  const std::string Details, ErrorCode;
};

class RequestError : public Error<RequestErrorReason> {
 public:
  using Error::Error;
  explicit RequestError(const Engine::Ptr<OrvexNet::HttpError>& http);
  RequestError(RequestErrorReason reason, std::exception_ptr failure);

  uint16_t ModuleErrorCode() const override { return 1; }
  Engine::Ptr<IError> InnerError() const override { return HttpError; }

  // Only for the reason Http.
  const Engine::Ptr<OrvexNet::HttpError> HttpError;
};

// What the dispatcher answers. An outcome without an error is a success; one with an error may have a
// response, too.
struct RequestOutcome {
  Engine::Ptr<HttpResponse> Response;
  Engine::Ptr<RequestError> Error;
};

// --- Failures on the way

class RequestFailure : public Engine::Error {
 public:
  RequestFailure(RequestErrorReason reason, const std::string& message, std::exception_ptr cause = nullptr)
      : Error(message, std::move(cause)), Reason(reason) {}
  // Of any exception: also of those that belong to others.
  static RequestErrorReason ReasonOf(std::exception_ptr failure);

  const RequestErrorReason Reason;
};
class InvalidRequestException : public RequestFailure {
 public:
  explicit InvalidRequestException(std::exception_ptr cause)
      : RequestFailure(RequestErrorReason::RequestValidation,
                       "The request's content is invalid, check the nested exception for details.", cause) {}
};
class InvalidResponseException : public RequestFailure {
 public:
  InvalidResponseException(const std::string& message, Engine::Ptr<HttpResponse> response,
                           std::exception_ptr cause = nullptr)
      : RequestFailure(RequestErrorReason::ResponseValidation, message, cause),
        Response(std::move(response)) {}
  const Engine::Ptr<HttpResponse> Response;
};
class ResponseParsingException : public RequestFailure {
 public:
  explicit ResponseParsingException(const std::string& message, std::exception_ptr cause = nullptr)
      : RequestFailure(RequestErrorReason::Parse, message, cause) {}
};
class InvalidTokenException : public RequestFailure {
 public:
  InvalidTokenException() : RequestFailure(RequestErrorReason::Token, "The token is invalid.") {}
};
class BadSendStateException : public RequestFailure {
 public:
  BadSendStateException()
      : RequestFailure(RequestErrorReason::BadSendState, "Cannot send the request without being connected.") {
  }
};

}  // namespace OrvexNet
