#include "base/tasks/asynchronous_stream.h"

namespace Orvex {

Engine::Task<> AsynchronousStream::DisposeAsync() { return Engine::Task<>::Done(); }

int32_t AsynchronousStream::Read(std::span<uint8_t> buffer) {
  CheckDeadlock();
  return ReadAsync(buffer).Result();
}

void AsynchronousStream::Write(std::span<const uint8_t> data) {
  CheckDeadlock();
  WriteAsync(data).Result();
}

void AsynchronousStream::Flush() {
  CheckDeadlock();
  FlushAsync().Result();
}

void AsynchronousStream::Dispose() { DisposeAsync().Forget(); }

void AsynchronousStream::CheckDeadlock() const {
  const Engine::Dispatcher* current = Engine::Dispatcher::Current();
  if (!current) return;
  if (current == _deadlockContext) {
    throw Engine::InvalidOperation("Blocking operation requested on deadlocking context.");
  }
  if (current == _deadlockScheduler) {
    throw Engine::InvalidOperation("Blocking operation requested on deadlocking scheduler.");
  }
}

}  // namespace Orvex
