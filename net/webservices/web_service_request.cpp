#include "net/webservices/web_service_request.h"

#include "base/json/json_mapper.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "net/protocol/sfc_connectivity.h"
#include "net/runtime/framework.h"
#include "net/runtime/stepped_task.h"
#include "net/transport/connectivity.h"
#include "net/webservices/outcome_events.h"
#include "net/webservices/request_dispatcher.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

namespace {

// Whoever reads a log mustn't get into accounts and alliances with it.
Orvex::JsonValue WithoutSecrets(const Orvex::JsonValue& fields) {
  Orvex::JsonValue::Object shown;
  if (const auto* const all = fields.As<Orvex::JsonValue::Object>()) {
    for (const auto& [name, value] : *all) {
      const bool isSecret = name == "uuid" || Orvex::ContainsIgnoringCase(name, "token");
      shown[name] = isSecret ? "(concealed)" : value;
    }
  }
  return shown;
}

// With the code that support asks for, and the rule that was broken. What the game itself has cancelled is no failure.
void Log(const WebServiceRequest& request, const Ptr<Engine::Object>& body, const RequestError& error) {
  constexpr const char* CHANNEL = "OrvexNet.WebServices";
  std::string text =
      Orvex::Format("{0} {1} failed:\n{2}", NameOf(request.Method()), request.Command(), error.ToText());
  if (error.Exception()) text += "Cause: " + Engine::Describe(error.Exception()) + "\n";
  Engine::LogWarning(CHANNEL, text);
  const std::string fields = WithoutSecrets(Orvex::JsonMapper().WriteObject(*body)).ToJson();
  Engine::Log(Engine::LogLevel::Debug, CHANNEL,
              Orvex::Format("Request: {0} {1}", Engine::ReadableTypeName(typeid(request).name()), fields));
}

}  // namespace

Task<> WebServiceRequest::Send(WithoutLine question) {
  const Task<> sent = Initializer::CurrentFramework() ? RunUntilAnswered(shared_from_this(), question)
                                                      : Run(shared_from_this());
  TellOutcome(shared_from_this(), sent).Forget();
  return sent;
}

Task<> WebServiceRequest::Run(Ptr<WebServiceRequest> request) {
  request->_sendingState = SendingState::ReadyToSend;
  request->_error = nullptr;
  request->_isCancelled = false;
  try {
    request->Take(co_await request->Dispatch());
    if (request->Continue()) request->OnResponseReceived();
  } catch (...) {
    request->_sendingState = SendingState::Cancelled;
    request->_requestError =
        Engine::New<OrvexNet::RequestError>(RequestErrorReason::Unknown, std::current_exception());
    Log(*request, request->PlainBody(), *request->_requestError);
    request->Fail(std::make_exception_ptr(Engine::InvalidOperation(
        Orvex::Format("Failed to send \"{0}\".", Engine::ReadableTypeName(typeid(*request).name())),
        std::current_exception())));
  }
}

Task<> WebServiceRequest::RunUntilAnswered(Ptr<WebServiceRequest> request, WithoutLine question) {
  // Seconds. The session notices a broken line later than a request does.
  constexpr double PAUSE = 0.5, UNTIL_LOSS_IS_NOTICED = 10;
  const auto session = Provider::Resolve<SfcConnectivity>();
  const auto waits = [&session, question] {
    return question == WithoutLine::Waits && session->State() != SfcConnectivityState::Connected;
  };
  const Engine::Clock& clock = Engine::World::Current().Clock;
  double end = clock.UnscaledTime() + UNTIL_LOSS_IS_NOTICED;
  for (;;) {
    co_await Run(request);
    if (!request->CanBeAskedAgain(question) || (!waits() && clock.UnscaledTime() > end)) co_return;
    do {
      co_await Engine::Delay(PAUSE);
      if (waits()) end = clock.UnscaledTime() + UNTIL_LOSS_IS_NOTICED;
    } while (waits());
  }
}

// As while the line is away. What changes something may have arrived all the same, and isn't sent again, unless the service
// didn't know who asks: it hears of a new session a little later than the game.
bool WebServiceRequest::CanBeAskedAgain(WithoutLine question) const {
  if (!_error || !_requestError || _cancellation.IsCancelled()) return false;
  if (WasWithoutSession()) return true;
  if (_method != HttpMethod::Get || question == WithoutLine::Fails) return false;
  switch (_requestError->Reason()) {
    case RequestErrorReason::BadSendState:
    case RequestErrorReason::Internal:
    case RequestErrorReason::Timeout:
    case RequestErrorReason::Token:
      return true;
    default:
      return false;
  }
}

bool WebServiceRequest::WasWithoutSession() const {
  constexpr int64_t WITHOUT_SESSION = 401;
  return _requestError && _requestError->HttpError &&
         _requestError->HttpError->HttpStatusCode == WITHOUT_SESSION;
}

bool WebServiceRequest::IsAnswered() const {
  if (!_requestError) return !_isCancelled;
  switch (_requestError->Reason()) {
    case RequestErrorReason::RequestValidation:
    case RequestErrorReason::ResponseValidation:
      return true;
    case RequestErrorReason::Http:
      break;
    default:
      return false;
  }
  switch (_requestError->HttpError->Reason()) {
    case HttpErrorReason::BadRequest:
    case HttpErrorReason::Forbidden:
    case HttpErrorReason::NotFound:
    case HttpErrorReason::ClientError:
      return !WasWithoutSession();
    default:
      return false;
  }
}

Task<RequestOutcome> WebServiceRequest::Dispatch() {
  SendOptions options{TimeOut, TimeToLive};
  options.Cancellation = _cancellation.Token();
  options.OnLimited = [this](const RequestInformation& information) { OnLimited(information); };
  return Provider::Resolve<RequestDispatcher>()->SendAsync(
      Engine::New<HttpRequest>(HttpRequest{&_route, _method, std::string(_command), "", Headers, PlainBody(),
                                           _response, CancelInsteadOfQueue}),
      std::move(options));
}

void WebServiceRequest::OnLimited(const RequestInformation& information) {
  if (information.LimitState == LimitState::RateLimited) {
    _sendingState = SendingState::RateLimited;
    OnRateLimitedEvent.Raise(*this, {information.TimeRemaining});
  } else {
    _sendingState = SendingState::Queued;
    OnQueuedEvent.Raise(*this, {information.PreviousQueuedRequestCount});
  }
}

void WebServiceRequest::Take(const RequestOutcome& outcome) {
  if (outcome.Response) _payload = outcome.Response->Body.As<OrvexNet::Payload>();
  _requestError = outcome.Error;
  if (!outcome.Error) {
    _sendingState = _payload && _payload->IsCached() ? SendingState::Cached : SendingState::Done;
    return;
  }
  if (outcome.Error->Reason() == RequestErrorReason::Canceled) return TakeCancellation();
  Log(*this, PlainBody(), *outcome.Error);
  Fail(WebServicesRequestException::Make(*this, *outcome.Error));
  const bool neverLeft = outcome.Error->Reason() == RequestErrorReason::BadSendState ||
                         outcome.Error->Reason() == RequestErrorReason::RequestValidation;
  if (neverLeft) _sendingState = SendingState::Cancelled;
}

void WebServiceRequest::TakeCancellation() {
  _sendingState = SendingState::Cancelled;
  _isCancelled = true;
  if (Provider::Resolve<Connectivity>()->Sorvel1() != ConnectivityState::Disconnected) return;
  _requestError = Engine::New<OrvexNet::RequestError>(RequestErrorReason::BadSendState,
                                                      "Cannot send the request without being connected.");
  Fail(WebServicesRequestException::Make(*this, *_requestError));
}

// --- Exceptions

namespace {

std::exception_ptr CauseOf(std::exception_ptr failure) {
  try {
    if (failure) std::rethrow_exception(failure);
  } catch (const Engine::Error& error) {
    return error.Cause();
  } catch (...) {
  }
  return nullptr;
}

bool IsHttpResponseException(std::exception_ptr failure) {
  try {
    if (failure) std::rethrow_exception(failure);
  } catch (const HttpResponseException&) {
    return true;
  } catch (...) {
  }
  return false;
}

}  // namespace

std::exception_ptr WebServicesRequestException::Make(const WebServiceRequest& request,
                                                     const RequestError& error) {
  const auto make = [&]<class T>(std::type_identity<T>) {
    return std::make_exception_ptr(T(request, error.Message()));
  };
  switch (error.Reason()) {
    case RequestErrorReason::BadSendState:
      return make(std::type_identity<WebServicesRequestNotConnectedException>());
    case RequestErrorReason::Disabled:
      return make(std::type_identity<WebServicesRequestDisabledException>());
    case RequestErrorReason::Internal:
      return make(std::type_identity<WebServicesRequestInternalException>());
    case RequestErrorReason::Token:
      return make(std::type_identity<WebServicesRequestTokenException>());
    case RequestErrorReason::Parse:
      return make(std::type_identity<WebServicesRequestJsonException>());
    case RequestErrorReason::Timeout:
      return std::make_exception_ptr(TaskTimeoutException(typeid(request), error.Exception()));
    case RequestErrorReason::RequestValidation:
      return std::make_exception_ptr(WebServicesRequestInvalidException(request, CauseOf(error.Exception())));
    case RequestErrorReason::ResponseValidation: {
      const std::exception_ptr cause = CauseOf(error.Exception());
      return IsHttpResponseException(cause)
                 ? cause
                 : make(std::type_identity<WebServicesRequestInvalidResponseException>());
    }
    case RequestErrorReason::Http:
      switch (error.HttpError->Reason()) {
        case HttpErrorReason::BadRequest:
        case HttpErrorReason::Forbidden:
        case HttpErrorReason::NotFound:
        case HttpErrorReason::ClientError:
          return make(std::type_identity<WebServicesRequestFormatException>());
        case HttpErrorReason::Overload:
          return make(std::type_identity<WebServicesRequestOverloadException>());
        default:
          return make(std::type_identity<WebServicesRequestException>());
      }
    default:
      return make(std::type_identity<WebServicesRequestException>());
  }
}

}  // namespace OrvexNet
