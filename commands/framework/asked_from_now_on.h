// Whether the server has answered all that it is asked from now on, whoever asks:
//
//   const AskedFromNowOn asked;
//   SaveEverything();
//   while (!asked.IsAnswered()) co_await Engine::NextFrame();
//
// What is given up counts as answered, and so does what is sent with AskPatiently or OnExecuteCommandAsync, or by IGameServer
// itself. One at a time. Main thread.
#pragma once
#include <memory>

namespace Zal {

class AskedFromNowOn {
 public:
  AskedFromNowOn() { _latest = _mark; }
  AskedFromNowOn(const AskedFromNowOn&) = delete;
  AskedFromNowOn& operator=(const AskedFromNowOn&) = delete;

  bool IsAnswered() const { return _mark.use_count() == 1; }

  // For whoever sends: kept until the answer is there. None while nobody wants to know.
  static std::shared_ptr<const void> Mark() { return _latest.lock(); }

 private:
  const std::shared_ptr<const void> _mark = std::make_shared<const char>();
  static inline std::weak_ptr<const void> _latest;
};

}  // namespace Zal
