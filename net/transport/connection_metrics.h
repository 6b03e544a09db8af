// What the connections of one manager have done since the last report, which sets the reported counts back to
// 0.
#pragma once
#include <atomic>
#include <cstdint>

namespace OrvexNet {

// The counts are atomic, so connections on several threads can raise them without a lock. Each is
// exact by itself, but reading several gives no common snapshot: a request may already be counted
// while its outcome isn't.
struct ConnectionMetrics {
  using Count = std::atomic<int32_t>;

  struct SetupCounts {
    // The first rises as soon as an attempt starts, so it includes successes, for which there is
    // no count, and attempts still under way.
    Count RequestedCount, ResolutionFailureCount, SocketFailureCount, SelectFailureCount, SslFailureCount,
        CancellationCount, TimeoutCount;
  };
  struct TransferCounts {
    Count RequestedCount, ShutdownFailureCount, StateFailureCount, InlineCount, QueuedCount, PeakQueueSize,
        SocketCallCount, SocketBlockCount, SocketErrorCount, SocketCompleteCount;
    // Wider than the counts, since 32 bits would overflow after 2 GiB.
    std::atomic<int64_t> TotalBytes;
    Count FullCompletionCount, PartialCompletionCount, ForcedFailureCount;
  };
  struct IdleCounts {
    Count FilterAcceptCount, FilterRejectCount, FilterErrorCount, CallbackSynchronousCount,
        CallbackAsynchronousCount, CallbackErrorCount;
  };
  struct TeardownCounts {
    Count GracefulRequestCount, ImmediateRequestCount, ForcedRequestCount, StateFailureCount,
        ReceivedReadEofCount, WaitReadEofCount, ForcedReadEofCount, SentWriteEofCount;
  };

  SetupCounts Setup{};
  TransferCounts Read{}, Write{};
  IdleCounts Idle{};
  TeardownCounts Teardown{};
};

}  // namespace OrvexNet
