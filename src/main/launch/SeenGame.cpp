#include "main/launch/SeenGame.h"
#include "engine/container/Container.h"
#include "frame/composition/MetaGameInstaller.h"

SeenGame SeenGame::Now() { return *Diza::MetaGameInstaller::Resolve<engine::Container>().Create<SeenGame>(); }
