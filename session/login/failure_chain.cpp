#include "session/login/failure_chain.h"

#include <typeinfo>

#include "engine/core/error.h"

namespace Zal {

FailureChain::FailureChain(std::exception_ptr failure) : _failure(std::move(failure)) {
  if (!_failure) return;
  try {
    std::rethrow_exception(_failure);
  } catch (const std::exception& exception) {
    // What is caught is the kept exception itself, not a copy of it.
    _exception = &exception;
  } catch (...) {
  }
}

std::string FailureChain::TypeName() const {
  return _exception ? Engine::ReadableTypeName(typeid(*_exception).name()) : "";
}

FailureChain FailureChain::Cause() const {
  const auto* error = As<Engine::Error>();
  return error ? error->Cause() : nullptr;
}

FailureChain FailureChain::First() const {
  const FailureChain cause = Cause();
  return cause ? cause.First() : *this;
}

}  // namespace Zal
