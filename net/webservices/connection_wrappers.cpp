#include "net/webservices/connection_wrappers.h"

#include "net/protocol/sfc_token.h"
#include "net/runtime/cache_controller.h"
#include "net/webservices/payload.h"
#include "net/webservices/request_error.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Task;

// --- Validation

Task<ResponseInstruction> ValidationHandler::SendAsync(RequestInstruction instruction,
                                                       CancellationToken token) {
  try {
    _validators->Validate(*instruction.Request->Body);
  } catch (...) {
    throw InvalidRequestException(std::current_exception());
  }
  const ResponseInstruction response = co_await Inner->SendAsync(instruction, token);
  if (!HttpError::ParseStatusCode(response.Code)) CheckResponse(response, instruction.Request->Response);
  co_return response;
}

void ValidationHandler::CheckResponse(const ResponseInstruction& response, const ResponseType& type) const {
  const auto payload = response.Response->Body.As<Payload>();
  if (!payload) throw ResponseParsingException("The response payload is null.");
  if (!payload->Data && !type.IsNullable)
    throw ResponseParsingException("Expected data in response, but received null.");
  if (payload->Error) {
    throw InvalidResponseException(
        Orvex::Format("The payload contains the error: \"{0}\".", Orvex::Join(*payload->Error, "\", \"")),
        response.Response);
  }
  if (!payload->Data) return;
  try {
    _validators->Validate(*payload->Data);
  } catch (...) {
    throw InvalidResponseException(
        "The response indicates that the request was unsuccessful, check the nested exception for details.",
        response.Response, std::current_exception());
  }
}

// --- The cache

Task<ResponseInstruction> PayloadCacheHandler::SendAsync(RequestInstruction instruction,
                                                         CancellationToken token) {
  const auto answerFor = [cache = _cache, request = instruction.Request](
                             LoadCondition condition) -> std::optional<ResponseInstruction> {
    const CachedObject data =
        cache->TryGetPayload(TypeCacheKey(*request->Response.Type), condition, request->Body);
    if (!data) return std::nullopt;
    return ResponseInstruction{Engine::New<HttpResponse>(HttpResponse{{}, Payload::FromCache(data)}), 200};
  };
  if (const std::optional<ResponseInstruction> answer = answerFor(LoadCondition::OnSend)) co_return *answer;

  instruction.AnswerWhileLimited = [answerFor] { return answerFor(LoadCondition::OnThrottled); };
  const ResponseInstruction response = co_await Inner->SendAsync(instruction, token);
  const auto payload = response.Response->Body.As<Payload>();
  const bool isSuccess = payload && !payload->Error && !HttpError::ParseStatusCode(response.Code);
  if (isSuccess && !payload->IsCached()) {
    _cache->SavePayload(TypeCacheKey(*instruction.Request->Response.Type), instruction.Request->Body,
                        payload->Data);
  }
  co_return response;
}

// --- The session

CheckConnectivitySorvel1::CheckConnectivitySorvel1(Engine::Ptr<IHttpConnection> inner,
                                                   Engine::Ptr<Connectivity> connectivity,
                                                   Engine::Ptr<SfcToken> token)
    : HttpConnectionDecorator(std::move(inner)),
      _connectivity(std::move(connectivity)),
      _token(std::move(token)) {
  _listeners.Add(_connectivity->ConnectivityChanged, this, &CheckConnectivitySorvel1::OnConnectivityChanged);
}

Task<ResponseInstruction> CheckConnectivitySorvel1::SendAsync(RequestInstruction instruction,
                                                              CancellationToken token) {
  if (_connectivity->Sorvel1() != ConnectivityState::Connected) throw BadSendStateException();
  if (!_token->IsValid()) throw InvalidTokenException();
  const Engine::CancellationSource either(token, _connectionLost.Token());
  co_return co_await Inner->SendAsync(instruction, either.Token());
}

void CheckConnectivitySorvel1::OnConnectivityChanged(Backend backend, ConnectivityState state) {
  if (backend != Backend::Sorvel1) return;
  if (state == ConnectivityState::Disconnected) _connectionLost.Cancel();
  if (state == ConnectivityState::Connected) _connectionLost = Engine::CancellationSource();
}

// --- The cookie

Task<ResponseInstruction> CookieHandler::SendAsync(RequestInstruction instruction, CancellationToken token) {
  if (!_cookie.empty()) instruction.AdditionalHeaders["Cookie"] = _cookie;
  const ResponseInstruction response = co_await Inner->SendAsync(instruction, token);
  const auto cookie = response.Response->Headers.find("Set-Cookie");
  if (cookie != response.Response->Headers.end() && !cookie->second.empty()) _cookie = cookie->second;
  co_return response;
}

}  // namespace OrvexNet
