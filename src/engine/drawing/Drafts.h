#pragma once

namespace engine {

/// Decides which pictures are drafts: those of much movement. Once it is calm, the last draft is replaced from top to
/// bottom, a few rows in each frame.
class Drafts {
public:
    struct Choice {
        bool isDraft = false;
        int bottom = 0, top = 0;  // the rows that still show a draft and are drawn anew now
    };
    /// Chooses for the next picture, of which this share has changed.
    Choice Next(double changedShare, int height, bool canBeDraft);

private:
    int _rows = 0;          // the lowest ones, which still show a draft
    int _calmFrames = 0;    // since much has changed
    double _lastShare = 0;  // in the last frame
};

}  // namespace engine
