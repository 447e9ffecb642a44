#include "ui/screens/StateMachine.h"
#include "support/ErrorOf.h"
#include "ui/screens/State.h"
#include "ui/screens/Trigger.h"

namespace Diza {

namespace {

using testing::HasSubstr;
using PlainMachine = Rudavud::StateMachine<State, Trigger>;

TEST(StateMachine, FaultySetUpsAndFiringsAreRefusedBeforeAnythingChanges) {
    PlainMachine machine(State::Init);
    auto root = machine.Configure(State::Init).Permit(Trigger::OpenShop, State::Shop);
    root.Permit(Trigger::OpenChat, State::Chat).Permit(Trigger::OpenChat, State::Shop);
    machine.SetTriggerParameters<int>(Trigger::OpenShop);

    EXPECT_THAT(ErrorOf([&] { root.Permit(Trigger::CloseState, State::Init); }), HasSubstr("PermitReentry()"));
    EXPECT_THAT(ErrorOf([&] { root.OnExit({}); }), HasSubstr("exitAction"));
    EXPECT_THAT(ErrorOf([&] { machine.SetTriggerParameters<int>(Trigger::OpenShop); }),
                HasSubstr("already been configured"));
    EXPECT_THAT(ErrorOf([&] { machine.Fire(Trigger::OpenChat); }), HasSubstr("Multiple permitted exit transitions"));
    EXPECT_THAT(ErrorOf([&] { machine.Fire(Trigger::CloseState); }),
                HasSubstr("from state 'Init' for trigger 'CloseState'"));
    EXPECT_THAT(ErrorOf([&] { machine.Fire(Trigger::OpenShop); }), HasSubstr("is required in position 0"));
    EXPECT_THAT(ErrorOf([&] { machine.Fire(Trigger::OpenShop, {true}); }),
                HasSubstr("is of type bool but must be of type int"));
    EXPECT_THAT(ErrorOf([&] { machine.Fire(Trigger::OpenShop, {1, 2}); }), HasSubstr("Expecting 1 but got 2"));
    EXPECT_EQ(machine.State(), State::Init);

    machine.Fire(Trigger::OpenShop, {1});
    EXPECT_EQ(machine.State(), State::Shop);
}

}  // namespace

}  // namespace Diza
