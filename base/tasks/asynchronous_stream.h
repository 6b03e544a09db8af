// The base of streams whose real work is asynchronous. It adds the blocking forms, which refuse to block a
// thread that the asynchronous work itself needs.
#pragma once
#include <cstdint>
#include <span>

#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"

namespace Orvex {

class AsynchronousStream {
 public:
  virtual ~AsynchronousStream() = default;

  // The number of bytes read into the buffer, 0 at the end of the stream. Buffers stay the caller's, and must
  // live until the task ends.
  virtual Engine::Task<int32_t> ReadAsync(std::span<uint8_t> buffer,
                                          Engine::CancellationToken token = {}) = 0;
  virtual Engine::Task<> WriteAsync(std::span<const uint8_t> data, Engine::CancellationToken token = {}) = 0;
  virtual Engine::Task<> FlushAsync(Engine::CancellationToken token = {}) = 0;
  // Closes the stream; nothing to do unless a stream says otherwise.
  virtual Engine::Task<> DisposeAsync();

  int32_t Read(std::span<uint8_t> buffer);
  void Write(std::span<const uint8_t> data);
  void Flush();
  // Starts closing and doesn't wait for the end of it. A failure is logged.
  void Dispose();

 protected:
  // Blocking is refused on the threads of these dispatchers; either may be none.
  AsynchronousStream(const Engine::Dispatcher* deadlockContext, const Engine::Dispatcher* deadlockScheduler)
      : _deadlockContext(deadlockContext), _deadlockScheduler(deadlockScheduler) {}

  // Throws InvalidOperation on a thread that must not block.
  virtual void CheckDeadlock() const;

 private:
  const Engine::Dispatcher* _deadlockContext;
  const Engine::Dispatcher* _deadlockScheduler;
};

}  // namespace Orvex
