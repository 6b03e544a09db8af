// What the game server answers: every response carries these fields, beside those of its class.
#pragma once
#include <cstdint>
#include <exception>
#include <string>

#include "base/support/monotonic_time.h"
#include "engine/core/object.h"

namespace OrvexNet {

class SfcResponse : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;

  // Whether the server did what was asked. An error that it names makes it invalid whatever Ok says, and sets
  // Error.
  virtual bool IsValid();

  bool Ok = false;
  int64_t SequenceId = 0;
  std::string Retry;
  std::string ErrorUuid;
  // The earliest time of the command's next call, in milliseconds since 1970; 0 is no limit.
  int64_t NextCallTime = 0;

  std::exception_ptr Error;
  Orvex::MonotonicTime TimeReceived;
};

// A message that the server pushes without being asked.
class SfcServerEvent : public Engine::Object {};

}  // namespace OrvexNet
