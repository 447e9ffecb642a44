#pragma once
#include "frame/tracking/FunnelStep.h"

namespace Diza {

/// The milestones of a new player's first hour. The gaps between the numbers are intentional.
class OnrampFunnel {
public:
    // These functions send the milestone of the shire or province, if it has one.
    static void TrackTapShire(const std::string& shireID);
    static void TrackStartMission(const std::string& mission);
    static void TrackStartBattle(const std::string& mission);
    static void TrackFinishBattle(const std::string& mission);
    static void TrackConfirmRewardsMission(const std::string& mission);
    static void TrackTapExploreProvice(const std::string& provice);
    static void TrackBuyExploreProvice(const std::string& provice);
    static void TrackDiscoverExploreProvice(const std::string& provice);

    static FunnelStep Awake() { return Step(10, "awake"); }
    static FunnelStep Start_Tutorial_Battle_1() { return Step(20, "tut_start"); }
    static FunnelStep Tutorial_Battle_1_Step_1() { return Step(50, "tut_battle_1_step_1"); }
    static FunnelStep Tutorial_Battle_1_Step_2() { return Step(60, "tut_battle_1_step_2"); }
    static FunnelStep Tutorial_Battle_1_Step_3() { return Step(70, "tut_battle_1_step_3"); }
    static FunnelStep Tutorial_Battle_1_Tap_Unit() { return Step(80, "tut_battle_1_tap"); }
    static FunnelStep Tutorial_Battle_1_Move_Unit() { return Step(90, "tut_battle_1_move"); }
    static FunnelStep Tutorial_Battle_1_Attack() { return Step(100, "tut_battle_1_attack"); }
    static FunnelStep Tutorial_Battle_1_Finish() { return Step(105, "tut_battle_1_finish"); }
    static FunnelStep Tutorial_Battle_1_Kill_Unit() { return Step(110, "tut_battle_1_kill"); }
    static FunnelStep Tutorial_Battle_1_Kill_Unit2() { return Step(120, "tut_battle_1_kill_2"); }
    static FunnelStep Start_Cinematik_Pelagia() { return Step(122, "tut_battle_1_pelagia_start"); }
    static FunnelStep End_Cinematik_Pelagia() { return Step(124, "tut_battle_1_pelagia_end"); }
    static FunnelStep Tutorial_Battle_1_Finished() { return Step(130, "tut_battle_1_finished"); }
    static FunnelStep Tutorial_Battle_1_Tap_OK() { return Step(140, "tut_battle_1_ok"); }
    static FunnelStep Tap_Shire_Battle_2() { return Step(150, "tut_battle_2_tap_shire"); }
    static FunnelStep To_Battle_Battle_2() { return Step(160, "tut_battle_2_to_battle"); }
    static FunnelStep Tutorial_Battle_2_Tap_Pike() { return Step(170, "tut_battle_2_tap_pikes"); }
    static FunnelStep Tutorial_Battle_2_Dialogue() { return Step(180, "tut_battle_2_tap_dialogue"); }
    static FunnelStep Tutorial_Battle_2_Place_Pike() { return Step(183, "tut_battle_2_place_pike"); }
    static FunnelStep Tutorial_Battle_2_Place_Guard() { return Step(186, "tut_battle_2_place_guard"); }
    static FunnelStep Tutorial_Battle_2_Place_Reg() { return Step(190, "tut_battle_2_place_reg"); }
    static FunnelStep Tutorial_Battle_2_Start_Battle() { return Step(210, "tut_battle_2_start_battle"); }
    static FunnelStep Tutorial_Battle_2_Select_Pike() { return Step(220, "tut_battle_2_select_pike"); }
    static FunnelStep Tutorial_Battle_2_Move_Pike() { return Step(230, "tut_battle_2_move_pike"); }
    static FunnelStep Tutorial_Battle_2_Attack_With_Pike() { return Step(240, "tut_battle_2_attack_with_pike"); }
    static FunnelStep Tutorial_Battle_2_Repeat_With_Guard() { return Step(250, "tut_battle_2_repeat_with_guard"); }
    static FunnelStep Tutorial_Battle_2_Finished() { return Step(260, "tut_battle_2_finish"); }
    static FunnelStep Tutorial_Battle_2_Tap_OK() { return Step(270, "tut_battle_2_ok"); }
    static FunnelStep Upgrade_Tap() { return Step(280, "world_map_upgrade"); }
    static FunnelStep Upgrade_Apply() { return Step(290, "upgrade_apply"); }
    static FunnelStep Upgrade_Complete() { return Step(300, "upgrade_complete"); }
    static FunnelStep Tap_Shire_Battle_3() { return Step(310, "tut_battle_3_tap_shire"); }
    static FunnelStep To_Battle_Battle_3() { return Step(320, "tut_battle_3_to_battle"); }
    static FunnelStep Tutorial_Battle_3_Start_Battle() { return Step(330, "tut_battle_3_start_battle"); }
    static FunnelStep Tutorial_Battle_3_Finished() { return Step(340, "tut_battle_3_finish"); }
    static FunnelStep Tutorial_Battle_3_Tap_OK() { return Step(350, "tut_battle_3_ok"); }
    static FunnelStep Tap_Shire_Battle_4() { return Step(360, "tut_battle_4_tap_shire"); }
    static FunnelStep To_Battle_Battle_4() { return Step(370, "tut_battle_4_to_battle"); }
    static FunnelStep Tutorial_Battle_4_Dialogue() { return Step(380, "tut_battle_4_tap_dialogue"); }
    static FunnelStep Tutorial_Battle_4_Start_Battle() { return Step(390, "tut_battle_4_start_battle"); }
    static FunnelStep Tutorial_Battle_4_Finished() { return Step(400, "tut_battle_4_finish"); }
    static FunnelStep Tutorial_Battle_4_Tap_OK() { return Step(410, "tut_battle_4_ok"); }
    static FunnelStep Tap_Shire_Battle_5() { return Step(420, "tut_battle_5_tap_shire"); }
    static FunnelStep To_Battle_Battle_5() { return Step(430, "tut_battle_5_to_battle"); }
    static FunnelStep Tutorial_Battle_5_Start_Battle() { return Step(440, "tut_battle_5_start_battle"); }
    static FunnelStep Tutorial_Battle_5_Finished() { return Step(450, "tut_battle_5_finish"); }
    static FunnelStep Tutorial_Battle_5_Tap_OK() { return Step(460, "tut_battle_5_ok"); }
    static FunnelStep Explore_Dialogue_1() { return Step(470, "world_map_explore_dialogue1"); }
    static FunnelStep Explore_Dialogue_2() { return Step(480, "world_map_explore_dialogue2"); }
    static FunnelStep Explore_Tap() { return Step(490, "world_map_tap_explore"); }
    static FunnelStep Explore_Buy() { return Step(500, "world_map_buy_explore"); }
    static FunnelStep Explore_Tap_Discover() { return Step(520, "world_map_tap_discover"); }
    static FunnelStep Tap_Shire_Battle_6() { return Step(530, "tut_battle_6_tap_shire"); }
    static FunnelStep To_Battle_Battle_6() { return Step(540, "tut_battle_6_to_battle"); }
    static FunnelStep Tutorial_Battle_6_Start_Battle() { return Step(550, "tut_battle_6_start_battle"); }
    static FunnelStep Tutorial_Battle_6_Finished() { return Step(560, "tut_battle_6_finish"); }
    static FunnelStep Tutorial_Battle_6_Tap_OK() { return Step(570, "tut_battle_6_ok"); }
    static FunnelStep Army_Tap() { return Step(580, "world_map_army"); }
    static FunnelStep Army_Tap_Pikes() { return Step(590, "army_tap_pikes"); }
    static FunnelStep Army_Tap_Banner() { return Step(600, "army_tap_banner"); }
    static FunnelStep Army_Tap_Equip() { return Step(610, "army_tap_equip"); }
    static FunnelStep Tap_Shire_Battle_7() { return Step(620, "tut_battle_7_tap_shire"); }
    static FunnelStep To_Battle_Battle_7() { return Step(630, "tut_battle_7_to_battle"); }
    static FunnelStep Tutorial_Battle_7_Start_Battle() { return Step(640, "tut_battle_7_start_battle"); }
    static FunnelStep Tutorial_Battle_7_Finished() { return Step(650, "tut_battle_7_finish"); }
    static FunnelStep Tutorial_Battle_7_Tap_OK() { return Step(660, "tut_battle_7_ok"); }
    static FunnelStep Tap_Shire_Battle_8() { return Step(670, "tut_battle_8_tap_shire"); }
    static FunnelStep To_Battle_Battle_8() { return Step(680, "tut_battle_8_to_battle"); }
    static FunnelStep Tutorial_Battle_8_Start_Battle() { return Step(690, "tut_battle_8_start_battle"); }
    static FunnelStep Start_Cinematik_Taras() { return Step(692, "tut_battle_8_taras_start"); }
    static FunnelStep End_Cinematik_Taras() { return Step(694, "tut_battle_8_taras_end"); }
    static FunnelStep Tutorial_Battle_8_Finished() { return Step(700, "tut_battle_8_finish"); }
    static FunnelStep Tutorial_Battle_8_Tap_OK() { return Step(710, "tut_battle_8_ok"); }
    static FunnelStep Tap_Shire_Battle_9() { return Step(720, "tut_battle_9_tap_shire"); }
    static FunnelStep To_Battle_Battle_9() { return Step(730, "tut_battle_9_to_battle"); }
    static FunnelStep Tutorial_Battle_9_Start_Battle() { return Step(740, "tut_battle_9_start_battle"); }
    static FunnelStep Tutorial_Battle_9_Finished() { return Step(750, "tut_battle_9_finish"); }
    static FunnelStep Tutorial_Battle_9_Tap_OK() { return Step(760, "tut_battle_9_ok"); }
    static FunnelStep Tap_Shire_Battle_10() { return Step(770, "tut_battle_10_tap_shire"); }
    static FunnelStep To_Battle_Battle_10() { return Step(780, "tut_battle_10_to_battle"); }
    static FunnelStep Tutorial_Battle_10_Start_Battle() { return Step(790, "tut_battle_10_start_battle"); }
    static FunnelStep Tutorial_Battle_10_Finished() { return Step(800, "tut_battle_10_finish"); }
    static FunnelStep Tutorial_Battle_10_Tap_OK() { return Step(810, "tut_battle_10_ok"); }
    static FunnelStep Tap_Shire_Battle_Grubak() { return Step(820, "tut_battle_grubak_tap_shire"); }
    static FunnelStep To_Battle_Battle_Grubak() { return Step(830, "tut_battle_grubak_to_battle"); }
    static FunnelStep Grubak_Dialogue_1() { return Step(840, "tut_battle_grubak_dialogue1"); }
    static FunnelStep Grubak_Dialogue_2() { return Step(850, "tut_battle_grubak_dialogue2"); }
    static FunnelStep Grubak_Dialogue_3() { return Step(860, "tut_battle_grubak_dialogue3"); }
    static FunnelStep Start_Cinematik_Grubak() { return Step(862, "tut_battle_grubak_intro_start"); }
    static FunnelStep End_Cinematik_Grubak() { return Step(864, "tut_battle_grubak_intro_end"); }
    static FunnelStep Tutorial_Battle_Grubak_Start_Battle() { return Step(870, "tut_battle_grubak_start_battle"); }
    static FunnelStep Tutorial_Battle_Grubak_Finished() { return Step(880, "tut_battle_grubak_finish"); }
    static FunnelStep Grubak_Dialogue_4() { return Step(890, "tut_battle_grubak_dialogue4"); }
    static FunnelStep Grubak_Dialogue_5() { return Step(900, "tut_battle_grubak_dialogue5"); }
    static FunnelStep Grubak_Dialogue_5_1() { return Step(902, "tut_battle_grubak_dialogue5_1"); }
    static FunnelStep Grubak_Dialogue_6() { return Step(905, "tut_battle_grubak_dialogue6"); }
    static FunnelStep Tutorial_Battle_Grubak_Tap_OK() { return Step(910, "tut_battle_grubak_ok"); }
    static FunnelStep World_Map_Explore_2_Tap() { return Step(920, "world_map_tap_explore2"); }
    static FunnelStep World_Map_Explore_2_Buy() { return Step(930, "world_map_buy_explore2"); }
    static FunnelStep World_Map_Explore_2_Discover() { return Step(950, "world_map_discover_explore2"); }
    static FunnelStep Tutorial_Battle_12_Start_Battle() { return Step(960, "tut_battle_12_start_battle"); }
    static FunnelStep Tutorial_Battle_12_Finished() { return Step(970, "tut_battle_12_finish"); }
    static FunnelStep Tutorial_Battle_13_Dialogue_1() { return Step(980, "tut_battle_13_dialogue1"); }
    static FunnelStep Tutorial_Battle_13_Dialogue_2() { return Step(990, "tut_battle_13_dialogue2"); }
    static FunnelStep Tutorial_Battle_13_Start_Battle() { return Step(1000, "tut_battle_13_start_battle"); }
    static FunnelStep Tutorial_Battle_13_Finished() { return Step(1010, "tut_battle_13_finish"); }
    static FunnelStep Tutorial_Battle_14_Start_Battle() { return Step(1020, "tut_battle_14_start_battle"); }
    static FunnelStep Tutorial_Battle_14_Finished() { return Step(1030, "tut_battle_14_finish"); }

private:
    static FunnelStep Step(int number, const char* description) { return {FunnelStep::Onramp, description, number}; }
};

}  // namespace Diza
