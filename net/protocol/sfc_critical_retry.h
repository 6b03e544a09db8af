// Critical requests outlive crashes and lost connections: each lies in a file from before it leaves until it
// is answered. What is still there after the next connection is sent again, the oldest first, marked as a
// repetition so that the server applies it once. What can't be answered is given up: it would lock the player
// out at every login. Main thread.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "base/tasks/asynchronous_mutex.h"
#include "engine/core/event.h"
#include "net/protocol/sfc_request_manager.h"
#include "net/runtime/device_information.h"
#include "net/runtime/directory_manager.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

struct SfcCriticalRetryArgs {
  std::vector<Engine::Ptr<SfcRequest>> SentRequests, SkippedRequests;
};

class SfcCriticalRetry : public std::enable_shared_from_this<SfcCriticalRetry> {
 public:
  using Answer = Engine::Task<Engine::Ptr<SfcResponse>>;

  SfcCriticalRetry(Engine::Ptr<DeviceInformation> device,
                   Engine::Ptr<ApplicationDirectoryManager> directories,
                   Engine::Ptr<SessionInformation> session, Engine::Ptr<SfcRequestManager> requests);

  // After a replay that sent or skipped anything.
  Engine::Event<const SfcCriticalRetryArgs&> CriticalRetriesSent;

  // Before the request is sent. Others than critical ones are left alone, and so are repetitions. Throws
  // InvalidOperation before the login; a disk that refuses the file only costs the safety.
  void Save(const Engine::Ptr<SfcRequest>& request);
  // When its sending is over: a request that was answered, or that failed however often it was sent, is
  // forgotten. One that was cancelled, or that the server may never have heard, waits for the next
  // connection.
  void OnEnded(const Engine::Ptr<SfcRequest>& request, const Answer& answer);
  void Remove(const Engine::Ptr<SfcRequest>& request);
  // After each successful connection. It begins when an earlier one has ended.
  Engine::Task<> RetryAsync() { return Retry(shared_from_this()); }

 private:
  enum class Outcome {
    Answered,
    GivenUp,
    Lost,    // with the connection, which it may have ended
    Unheard  // it never left
  };
  struct SavedRequest {
    Engine::Ptr<SfcRequest> Request;
    Engine::Ptr<IDirectory> Directory;
    std::string FileName;
  };

  static Engine::Task<> Retry(std::shared_ptr<SfcCriticalRetry> self);
  static Engine::Task<Outcome> Replay(std::shared_ptr<SfcCriticalRetry> self,
                                      Engine::Ptr<SfcRequest> request);
  Engine::Ptr<IDirectory> Directory() const;
  // Whether the request of a file still waits for its answer.
  bool IsOnItsWay(const std::string& fileName) const;
  bool IsOutdated(SfcRequest& request) const;

  const Engine::Ptr<DeviceInformation> _device;
  const Engine::Ptr<ApplicationDirectoryManager> _directories;
  const Engine::Ptr<SessionInformation> _session;
  const Engine::Ptr<SfcRequestManager> _requests;
  std::vector<SavedRequest> _saved;
  // By account and file.
  std::map<std::pair<std::optional<int64_t>, std::string>, int> _losses;
  Orvex::AsynchronousMutex _turn;
};

// The content of a file: the command id, the request as it would be sent, and a CRC of both.
std::string EncodeSavedRequest(SfcRequest& request);
// None for damaged content and for commands that nobody knows any more.
Engine::Ptr<SfcRequest> DecodeSavedRequest(std::string_view content);

}  // namespace OrvexNet
