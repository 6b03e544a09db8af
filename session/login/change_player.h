// The one place that changes who plays on this device. Whoever comes next tells his age and chooses how he logs in, however
// long he takes, and also when the game is closed meanwhile. What leads to other games stays, and so do their players' ages.
// Nothing else that the game knows reaches him, since it begins anew, but what the device keeps for all (core/prefs/own_key.h).
#pragma once
#include <functional>

namespace OrvexNet {
class LoginService;
}

namespace Zal {

// Tells everybody that he leaves his game, also for another one of his own, and calls as soon as the server knows what he has
// chosen last: mostly at once, and after a few seconds in any case.
void LetPlayerLeave(std::function<void()> whenSaved);
// The same once he is certain to leave: his pages close first, and whatever they save as they do so is waited for, too. The
// game must begin anew afterwards.
void CloseGame(std::function<void()> call);
// The player logs out, or lets somebody else play. A guest finds his game on this device again; to a linked one, only its
// sign-in leads back.
void ChangePlayer();
// The player has deleted his game: nothing leads to it any more. What the device keeps under its number stays.
void ForgetPlayer();
// Before anybody plays: the game may have been closed while one of these was under way.
void FinishChange();
// The server doesn't take what this method proves the player with. He is still the one who plays, and chooses another one.
void ChooseOtherLogin(OrvexNet::LoginService& refused);

}  // namespace Zal
