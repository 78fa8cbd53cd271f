#include "game/team/InvitationNoticeManager.h"

#include "game/core/SingletonMade.h"

template class Singleton<InvitationNoticeManager>;
