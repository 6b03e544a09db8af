// Votes in the player's latest battle, when it is a raid, also after its end. All who show its votes hear of the answers by
// EventDelegate::SubmitVoteResultEvent and GetVoteInProgressResultEvent, unless the line is broken.
#pragma once

namespace Zal {

void SubmitVote(bool isFor);
void AskForVoteInProgress();

}  // namespace Zal
