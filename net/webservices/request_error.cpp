#include "net/webservices/request_error.h"

#include "base/values/text.h"
#include "net/protocol/disconnection.h"

namespace OrvexNet {

using Orvex::Format;

std::span<const Engine::EnumerationName> NamesOf(RequestErrorReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "Unknown"},
                                                      {1, "BadSendState"},
                                                      {2, "Disabled"},
                                                      {3, "Internal"},
                                                      {4, "Token"},
                                                      {5, "Http"},
                                                      {6, "Parse"},
                                                      {7, "Timeout"},
                                                      {8, "TimeToLive"},
                                                      {9, "Canceled"},
                                                      {10, "ResponseValidation"},
                                                      {11, "RampDown"},
                                                      {12, "AccountBump"},
                                                      {13, "SessionNotFound"},
                                                      {14, "RequestValidation"}};
  return NAMES;
}

std::span<const Engine::EnumerationName> NamesOf(HttpErrorReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "UnexpectedServerState"},
                                                      {1, "BadRequest"},
                                                      {2, "Overload"},
                                                      {3, "Timeout"},
                                                      {4, "Forbidden"},
                                                      {5, "NotFound"},
                                                      {6, "ClientError"},
                                                      {7, "ServerError"}};
  return NAMES;
}

namespace {

std::string MessageOf(int64_t statusCode, const std::string& details, const std::string& errorCode) {
  std::string message = Format("Server returned HTTP status code {0}", statusCode);
  if (!details.empty() && !errorCode.empty()) {
    message += Format(" with the following details: \"{0}: {1}\"", errorCode, details);
  } else if (!errorCode.empty()) {
    message += Format(" with the following details: \"Error code: {0}\"", errorCode);
  } else if (!details.empty()) {
    message += Format(" with the following details: \"{0}\"", details);
  }
  return message + ".";
}

// Without those of its causes.
std::string MessageOf(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace

HttpError::HttpError(int64_t statusCode, HttpErrorReason reason, const std::string& details,
                     const std::string& errorCode)
    : Error(reason, MessageOf(statusCode, details, errorCode)),
      HttpStatusCode(statusCode),
      Details(details),
      ErrorCode(errorCode) {}

std::optional<HttpErrorReason> HttpError::ParseStatusCode(int64_t statusCode) {
  switch (statusCode) {
    case 400:
      return HttpErrorReason::BadRequest;
    case 403:
      return HttpErrorReason::Forbidden;
    case 404:
      return HttpErrorReason::NotFound;
    case 408:
      return HttpErrorReason::Timeout;
    case 503:
    case 504:
      return HttpErrorReason::Overload;
  }
  switch (statusCode / 100) {
    case 2:
      return std::nullopt;
    case 4:
      return HttpErrorReason::ClientError;
    case 5:
      return HttpErrorReason::ServerError;
    default:
      return HttpErrorReason::UnexpectedServerState;
  }
}

void HttpError::Write(std::string& text, Orvex::LogLevel verbosity) const {
  Error::Write(text, verbosity);
  text += Format("HTTP status code: {0}\n", HttpStatusCode);
}

RequestError::RequestError(const Engine::Ptr<OrvexNet::HttpError>& http)
    : Error(RequestErrorReason::Http,
            "Server returned an unsuccessful status code, see the nested error for details."),
      HttpError(http) {}

RequestError::RequestError(RequestErrorReason reason, std::exception_ptr failure)
    : Error(reason, MessageOf(failure), failure) {}

RequestErrorReason RequestFailure::ReasonOf(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const RequestFailure& known) {
    return known.Reason;
  } catch (const NetworkException&) {
    return RequestErrorReason::Internal;
  } catch (const Engine::TimeoutError&) {
    return RequestErrorReason::Timeout;
  } catch (const Engine::Cancelled&) {
    return RequestErrorReason::Canceled;
  } catch (...) {
    return RequestErrorReason::Unknown;
  }
}

}  // namespace OrvexNet
